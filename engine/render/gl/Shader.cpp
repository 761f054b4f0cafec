/*
 * Builds the programs that draw a mesh and describes the vertices they read. The constructor puts
 * generated text before the two fixed sources, compiles and links them, and sets the sampler units
 * once; after that `Use` changes only the screen size. The vertex stage looks up its clip by
 * number in a float texture, and the fragment stage samples, tints, shades and fades at the clip's
 * edges. Masks, darkness, fire and frost are compiled only into the elaborate form, so a batch
 * that needs them must ask for it.
 */
#include "engine/render/gl/Shader.h"

#include <cstddef>
#include <numeric>
#include <string>

#include <GLES3/gl3.h>

#include "engine/base/Error.h"

namespace selvarn {
namespace {

// Clips are uploaded as raw memory, four floats to a pixel. If the sizes differed, each clip after
// the first would be read from the wrong place.
static_assert(sizeof(Mesh::Clip) == Shader::kPixelsPerClip * 4 * sizeof(float));

constexpr const char* kVertexSource = R"(
layout(location = 0) in vec2 inPosition;
layout(location = 1) in vec2 inCoordinates;
layout(location = 2) in vec4 inColor;
layout(location = 3) in uvec4 inChoices;  // slot, mask slot, shading, shaped
layout(location = 4) in uvec4 inNumbers;  // clip, amount, edge, sharpness

uniform highp sampler2D clips;

out vec2 point;
out vec2 coordinates;
out vec4 color;
flat out ivec4 choices;
flat out vec3 numbers;
flat out vec4 bounds;
flat out vec4 slopes;
#if ELABORATE
out vec2 maskFraction;
flat out vec2 maskSize;
flat out vec4 maskCoordinates;
flat out vec4 maskDrawn;
flat out vec4 maskSource;
#endif

vec4 ReadClip(int part) {
    int clip = int(inNumbers.x);
    return texelFetch(clips, ivec2(clip % CLIPS_PER_ROW * PIXELS_PER_CLIP + part, clip / CLIPS_PER_ROW), 0);
}

void main() {
    gl_Position = vec4(inPosition / screen * 2.0 - 1.0, 0.0, 1.0);
    point = inPosition;
    coordinates = inCoordinates;
    color = inColor;
    choices = ivec4(inChoices);
    numbers = vec3(inNumbers.yzw) / vec3(65535.0, 65535.0, SHARPNESS_STEPS);
    bounds = ReadClip(0);
    slopes = 1.0 / max(ReadClip(1), 1.0);
#if ELABORATE
    vec4 axes = ReadClip(2);
    vec4 originAndSize = ReadClip(3);
    maskFraction = axes.xy * point.x + axes.zw * point.y + originAndSize.xy;
    maskSize = originAndSize.zw;
    maskCoordinates = ReadClip(4);
    maskDrawn = ReadClip(5);
    maskSource = ReadClip(6);
#endif
}
)";

// Every colour in here has its alpha multiplied in.
constexpr const char* kFragmentSource = R"(
in vec2 point;
in vec2 coordinates;
in vec4 color;
flat in ivec4 choices;
flat in vec3 numbers;
flat in vec4 bounds;
flat in vec4 slopes;

out vec4 result;

float Brightness(vec3 light) { return dot(light, vec3(0.299, 0.587, 0.114)); }

#if ELABORATE
in vec2 maskFraction;
flat in vec2 maskSize;
flat in vec4 maskCoordinates;
flat in vec4 maskDrawn;
flat in vec4 maskSource;

uniform sampler2D reveals;

float MaskAlpha() {
    vec2 inside = clamp(min(maskFraction, 1.0 - maskFraction) * maskSize + 0.5, 0.0, 1.0);
    vec2 at = clamp(maskFraction, 0.0, 1.0);
    vec2 low = maskDrawn.xy;
    vec2 high = maskDrawn.zw;
    const vec2 tiny = vec2(1e-6);
    vec2 source = min(at, low) / max(low, tiny) * maskSource.xy
                + (clamp(at, low, high) - low) / max(high - low, tiny) * (maskSource.zw - maskSource.xy)
                + (max(at, high) - high) / max(1.0 - high, tiny) * (1.0 - maskSource.zw);
    return inside.x * inside.y * Sample(choices.y, mix(maskCoordinates.xy, maskCoordinates.zw, source)).a;
}

float Hash(vec2 cell) {
    vec3 mixed = fract(cell.xyx * 0.1031);
    mixed += dot(mixed, mixed.yzx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.z);
}

float Blur(vec2 at) {
    vec2 cell = floor(at);
    vec2 blend = smoothstep(0.0, 1.0, at - cell);
    return mix(mix(Hash(cell), Hash(cell + vec2(1, 0)), blend.x),
               mix(Hash(cell + vec2(0, 1)), Hash(cell + vec2(1, 1)), blend.x), blend.y);
}

// From 0 to 1. It lies on the screen, so that pictures that overlap burn along the same line.
float Clouds() {
    vec2 at = point / screen.y * 16.0;
    return Blur(at) * 0.65 + Blur(mat2(2.4, 1.8, -1.8, 2.4) * at) * 0.25 + Blur(at * 9.0) * 0.1;
}

vec4 Burn(vec4 paint, float amount, float clouds) {
    const float rim = 0.14;
    // The clouds are seldom near 0 or 1, so the fire passes through those parts faster.
    float middle = amount - 0.5;
    float front = 0.5 + 0.6 * middle + 1.6 * middle * middle * middle;
    float left = (clouds - mix(-rim, 1.0, front)) / rim;
    vec3 ember = mix(vec3(1.0, 0.82, 0.35), vec3(0.75, 0.18, 0.05), smoothstep(0.05, 0.35, left));
    ember *= 1.0 - 0.8 * smoothstep(0.3, 0.55, left);
    return vec4(mix(ember * paint.a, paint.rgb, smoothstep(0.5, 1.0, left)), paint.a) * smoothstep(0.0, 0.08, left);
}

vec4 Freeze(vec4 paint, float clouds) {
    float cracks = 1.0 - smoothstep(0.0, 0.02, abs(fract(clouds * 3.0) - 0.5) - 0.01);
    float light = Brightness(paint.rgb) * 0.7 + (0.1 + 0.3 * clouds + 0.2 * cracks) * paint.a;
    return vec4(mix(vec3(0.13, 0.33, 0.58) * paint.a, vec3(0.86, 0.97, 1.0) * paint.a,
                    min(light / max(paint.a, 1e-4), 1.0)), paint.a);
}
#endif

void main() {
    int shading = choices.z;
    float amount = numbers.x;
    float sharpness = numbers.z;

    vec4 paint = Sample(choices.x, coordinates);
    if (sharpness > 0.0) paint = vec4(clamp((paint.r - numbers.y) * sharpness + 0.5, 0.0, 1.0));
    paint *= color;

    float saturation = shading == kGrey ? 0.0 : shading == kColorFade ? amount : 1.0;
    paint.rgb = mix(vec3(Brightness(paint.rgb)), paint.rgb, saturation);
    if (shading == kAdditive) paint.a = 0.0;

#if ELABORATE
    if (shading == kDissolve || shading == kFrosted) {
        float clouds = Clouds();
        paint = shading == kDissolve ? Burn(paint, amount, clouds) : Freeze(paint, clouds);
    }
    if (shading == kDarkness) paint *= 1.0 - textureLod(reveals, point / screen, 0.0).a;
    if (choices.w != 0) paint *= MaskAlpha();
#endif

    vec2 inside = clamp(min((point - bounds.xy + 0.5) * slopes.xy, (bounds.zw - point + 0.5) * slopes.zw), 0.0, 1.0);
    result = paint * inside.x * inside.y;
}
)";

std::string MakePreamble(bool elaborate) {
    // The version has to be the very first line of a shader, so this text goes before the rest.
    // The flag prints as 1 or 0 for `#if`. Sharpness arrives as a whole number of steps: 3 *
    // `kSharpnessSteps` in a vertex is 3 in the shader.
    std::string source = fmt::format(
        "#version 300 es\n#define ELABORATE {:d}\n#define CLIPS_PER_ROW {}\n#define PIXELS_PER_CLIP {}\n"
        "#define SHARPNESS_STEPS {}\nprecision highp float;\nprecision highp int;\nuniform vec2 screen;\n",
        elaborate, Shader::kClipsPerRow, Shader::kPixelsPerClip, Mesh::kSharpnessSteps);
    // The shading numbers come from the enum itself, so reordering it keeps both sides in step.
    // Renaming does not: the fragment source spells out names such as `kDarkness`, and would no
    // longer compile.
    for (const Shading shading : EnumValues<Shading>()) {
        source += fmt::format("const int k{} = {};\n", EnumName(shading), ToInt(shading));
    }
    return source;
}

/// The language takes only constants as indices of samplers. The bias keeps shrunken art sharp.
std::string MakeSampling(int slotCount) {
    std::string source = fmt::format("uniform sampler2D slots[{}];\nvec4 Sample(int slot, vec2 at) {{\n", slotCount);
    for (int slot = 0; slot < slotCount; ++slot) {
        source += fmt::format("    if (slot == {0}) return texture(slots[{0}], at, -0.6);\n", slot);
    }
    // A slot without a sampler reads as opaque white, so a graphic with no picture shows its plain
    // vertex colour, and a mask with no picture clips by its rectangle alone.
    return source + "    return vec4(1.0);\n}\n";
}

void Attach(GLuint program, GLenum stage, const std::string& source) {
    const GLuint shader = glCreateShader(stage);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    // This only marks the shader. It lives on while it is attached to the program, so its status
    // and log can still be read below.
    glDeleteShader(shader);

    GLint compiled = GL_FALSE;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return;
    char reason[1024] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    throw Error("the graphics driver refuses a shader: {}", reason);
}

// With a buffer bound, GL takes the pointer argument as a distance in bytes from the buffer's
// start.
const void* AtOffset(std::size_t offset) { return reinterpret_cast<const void*>(offset); }

}  // namespace

Shader::Shader(int slotCount, bool elaborate) : program(glCreateProgram()) {
    const std::string preamble = MakePreamble(elaborate);
    Attach(program, GL_VERTEX_SHADER, preamble + kVertexSource);
    // The sampling code stands in the middle: it needs the precision set by the preamble, and the
    // fragment source calls `Sample`, which must be declared before its use.
    Attach(program, GL_FRAGMENT_SHADER, preamble + MakeSampling(slotCount) + kFragmentSource);
    glLinkProgram(program);
    GLint linked = GL_FALSE;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) {
        char reason[1024] = "";
        glGetProgramInfoLog(program, sizeof reason, nullptr, reason);
        throw Error("the graphics driver refuses a program: {}", reason);
    }

    // Uniforms are set on the program in use, so this comes before them.
    glUseProgram(program);
    std::vector<GLint> units(slotCount);
    // Slot i reads texture unit i, which is where `GlDevice::DrawBatches` binds the batch's
    // texture i. Three slots get the units 0, 1 and 2.
    std::iota(units.begin(), units.end(), 0);
    glUniform1iv(glGetUniformLocation(program, "slots"), slotCount, units.data());
    glUniform1i(glGetUniformLocation(program, "clips"), kClipUnit);
    // The plain form has no `reveals`. Its location is then -1, which GL ignores without an error.
    glUniform1i(glGetUniformLocation(program, "reveals"), kRevealUnit);
    screenLocation = glGetUniformLocation(program, "screen");
}

Shader::~Shader() { glDeleteProgram(program); }

// Needs the vertex array and the vertex buffer bound. The locations must match the `layout`
// numbers in the vertex source.
void Shader::DescribeVertices() {
    using Vertex = Mesh::Vertex;
    constexpr GLsizei kStride = sizeof(Vertex);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, kStride, AtOffset(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, kStride, AtOffset(offsetof(Vertex, coordinates)));
    // Normalised, so a byte of 255 arrives as 1.0.
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, kStride, AtOffset(offsetof(Vertex, paint.color)));
    // The integer call is needed because the shader declares `uvec4`. It reads four bytes in a row
    // from `slot` on: slot, mask slot, shading and shaped. Moving a member of the vertex would mix
    // them up without any compile error.
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, kStride, AtOffset(offsetof(Vertex, paint.slot)));
    // In the same way, four 16-bit numbers from `clip` on: clip, amount, edge and sharpness. The
    // vertex stage divides amount and edge by 65535, so the largest value becomes 1.
    glVertexAttribIPointer(4, 4, GL_UNSIGNED_SHORT, kStride, AtOffset(offsetof(Vertex, paint.clip)));
    for (GLuint location = 0; location <= 4; ++location) glEnableVertexAttribArray(location);
}

// The size is that of the space in which the vertices lie, not of the target. It is set at each
// use, because a program keeps its old value and the next picture may have another size.
void Shader::Use(Vec2 screenSize) const {
    glUseProgram(program);
    glUniform2f(screenLocation, screenSize.x, screenSize.y);
}

}  // namespace selvarn
