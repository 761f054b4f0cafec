/*
 * Turns the text of a score into one flat list of notes, timed in seconds and pitched in hertz.
 * Parse cuts the text into lines, drops what follows a #, and hands them in order to one
 * ScoreReader, which carries the settings, the current part and the notes so far. A line without a
 * colon is a setting. A line with one may begin a part with the words before the colon, and plays
 * the steps after it. Errors are thrown without a place, and Parse adds the file and the line.
 */
#include "tools/packer/sound/Score.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <sstream>

#include "engine/base/Strings.h"
#include "tools/packer/source/ContentError.h"

namespace selvarn::packer {
namespace {

// Bounds a part and the loop alike.
constexpr float kMaxSeconds = 120;
constexpr float kLowestPitch = 20;
constexpr float kHighestPitch = 10000;
constexpr float kAccentGain = 1.5f;
constexpr float kSoftGain = 0.5f;
constexpr float kPitchOfA4 = 440;
constexpr int kSemitonesFromCToA = 9;

std::vector<std::string> Words(std::string_view text) {
    std::istringstream stream{std::string(text)};
    std::vector<std::string> words;
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

float Number(std::string_view name, std::string_view text, float least, float most) {
    const auto number = ParseFloat(text);
    if (!number || *number < least || *number > most) {
        throw Error("{} must be a number from {} to {}, not \"{}\"", name, least, most, text);
    }
    return *number;
}

/// "D4" or "Bb3", in hertz.
float KeyPitch(std::string_view name) {
    // The position in this string is the number of semitones above C, with spaces for the black
    // keys: D is 2 and B is 11. The name must not be empty, which holds for words split at
    // whitespace.
    const std::size_t semitone = std::string_view("C D EF G A B").find(name.front());
    const bool flat = name.size() == 3 && name[1] == 'b';
    const auto octave = ParseInt(name.substr(flat ? 2 : 1));
    if (semitone == std::string_view::npos || !octave || *octave < 1 || *octave > 8) {
        throw Error("\"{}\" is not a key such as D4 or Bb3", name);
    }
    // Bb3 gives 11 - 1 - 9 - 12 = -11 semitones from A4, or about 233 Hz.
    const int aboveA4 = static_cast<int>(semitone) - (flat ? 1 : 0) - kSemitonesFromCToA + 12 * (*octave - 4);
    return kPitchOfA4 * std::exp2(static_cast<float>(aboveA4) / 12);
}

/// A degree of the five-note scale with its octave marks, in hertz.
float DegreePitch(std::string_view text, float tonic) {
    // Here too the position counts semitones, now above the tonic: 0, 2, 4, 7 and 9 for the five
    // degrees.
    const std::size_t semitone = text.empty() ? std::string_view::npos : std::string_view("1 2 3  5 6").find(text[0]);
    if (semitone == std::string_view::npos || text.find_first_not_of("',", 1) != std::string_view::npos) {
        throw Error("\"{}\" is not a note: write 1, 2, 3, 5 or 6, then ' or , for each octave", text);
    }
    // With D4 as the tonic, 5' is one octave and 7 semitones up, which is 880 Hz.
    const auto octaves = std::ranges::count(text, '\'') - std::ranges::count(text, ',');
    const float pitch = tonic * std::exp2(static_cast<float>(octaves) + static_cast<float>(semitone) / 12);
    if (pitch < kLowestPitch || pitch > kHighestPitch) throw Error("the note {} is too low or too high to hear", text);
    return pitch;
}

class ScoreReader {
public:
    void ReadLine(std::string_view line) {
        const std::size_t colon = line.find(':');
        // Without a colon, this takes the whole line, so `head` then holds the words of a setting.
        const std::vector<std::string> head = Words(line.substr(0, colon));
        if (colon == std::string_view::npos) {
            if (!head.empty()) ReadSetting(head);
            return;
        }
        // A line that starts with its colon carries on the current part, with its time, its
        // options and the notes it still holds.
        if (!head.empty()) BeginPart(head);
        if (!part) throw Error("these notes have no instrument");
        // Each pass goes on from where the last one stopped, because ReadSteps moves the part's
        // time. The repeat applies line by line: with repeat=2, lines A and B play as A A B B.
        for (int pass = 0; pass < part->repeat; ++pass) ReadSteps(line.substr(colon + 1));
    }

    Score Finish() {
        if (score.notes.empty()) throw Error("the score has no notes");
        return std::move(score);
    }

private:
    struct Part {
        Note pattern;
        float tonic = 0;
        float step = 0;  // In seconds.
        // A sum of many steps, in which a float would gather more rounding.
        double now = 0;
        int repeat = 1;
        /// The notes from this index on are still held.
        std::size_t firstHeld = 0;
    };

    void ReadSetting(const std::vector<std::string>& words) {
        if (words.size() != 2) throw Error("expected a setting with one value, or an instrument and a colon");
        // BeginPart copies the beat and the tonic into its part, so a later change would reach
        // some parts and not others.
        if (part) throw Error("settings come before the first instrument");
        const std::string &name = words[0], &value = words[1];
        if (name == "tempo") {
            // Tempo 120 makes a beat of 0.5 seconds.
            beat = 60 / Number(name, value, 20, 400);
        } else if (name == "key") {
            tonic = KeyPitch(value);
        } else if (name == "loop") {
            loopBeats = Number(name, value, 1, 256);
        } else if (name == "reverb") {
            score.reverb = Number(name, value, 0, 1);
        } else if (name == "level") {
            score.level = Number(name, value, -40, -1);
        } else {
            throw Error("there is no setting {}", name);
        }
        // Worked out anew after each setting, since a tempo that follows the loop changes its
        // length: 16 beats at tempo 120 are 8 seconds.
        score.loopLength = loopBeats * beat;
        if (score.loopLength > kMaxSeconds) throw Error("the loop is longer than {} seconds", kMaxSeconds);
    }

    void BeginPart(const std::vector<std::string>& words) {
        const auto instrument = EnumFromName<Instrument>(words[0]);
        if (!instrument) throw Error("there is no instrument {}", words[0]);
        // Each part starts at time 0 unless `at` moves it, so parts sound together rather than in
        // turn.
        part = Part{.pattern = {.instrument = *instrument}, .tonic = tonic, .step = beat};
        // Keeps a - at the start of this part from lengthening the last notes of the part before.
        part->firstHeld = score.notes.size();
        for (std::size_t i = 1; i < words.size(); ++i) {
            const auto option = SplitViews(words[i], "=");
            if (option.size() != 2) throw Error("expected name=value, not \"{}\"", words[i]);
            ReadOption(option[0], option[1]);
        }
    }

    void ReadOption(std::string_view name, std::string_view value) {
        if (name == "at") {
            part->now = beat * Number(name, value, 0, 256);
        } else if (name == "step") {
            part->step = beat * Number(name, value, 0.005f, 16);
        } else if (name == "octave") {
            // Counts from the score's tonic and only in whole octaves, so -1 halves each pitch of
            // the part.
            part->tonic = tonic * std::exp2(std::round(Number(name, value, -4, 5)));
        } else if (name == "repeat") {
            part->repeat = static_cast<int>(Number(name, value, 1, 64));
        } else if (name == "gain") {
            part->pattern.gain = Number(name, value, 0.01f, 4);
        } else if (name == "pan") {
            part->pattern.pan = Number(name, value, -1, 1);
        } else if (name == "ring") {
            part->pattern.ring = Number(name, value, 0.02f, 4);
        } else {
            throw Error("there is no option {}", name);
        }
    }

    void ReadSteps(std::string_view text) {
        // Bar lines are only for the eye. The spaces around brackets make them words of their own,
        // so "1[2 3]" needs none in the text.
        const auto words = Words(ReplaceAll(ReplaceAll(ReplaceAll(text, "|", " "), "[", " [ "), "]", " ] "));
        for (auto word = words.begin(); word != words.end(); ++word) {
            if (*word != "[") {
                ReadStep(*word, part->step);
                continue;
            }
            // Finds the first ], so groups do not nest: an inner [ reaches ReadStep as a note and
            // is refused.
            const auto close = std::find(word, words.end(), "]");
            if (close == words.end() || close == word + 1) throw Error("a [ needs notes and a ] on its line");
            // The group takes one step in all: [1 2 3] with a step of 0.5 seconds gives each about
            // 0.167. The loop below leaves `word` on the ], which the outer loop then passes.
            const float share = part->step / static_cast<float>(close - word - 1);
            while (++word != close) ReadStep(*word, share);
        }
    }

    void ReadStep(std::string_view word, float length) {
        // A note or a rest lets go of what was held. After a rest nothing is held, so a - there
        // only lets time pass.
        if (word != "-") part->firstHeld = score.notes.size();
        if (word != "-" && word != ".") {
            for (const std::string_view note : SplitViews(word, "+")) AddNote(note);
        }
        // Notes are added with no length and grow here, all notes of a chord together. With a step
        // of 0.5 seconds, "1+3 -" gives both notes a length of 1.
        for (std::size_t i = part->firstHeld; i < score.notes.size(); ++i) score.notes[i].length += length;
        part->now += length;
        if (part->now > kMaxSeconds) throw Error("this part is longer than {} seconds", kMaxSeconds);
        // The tolerance lets a part fill the loop exactly although shares such as thirds of a step
        // are rounded.
        if (score.loopLength > 0 && part->now > score.loopLength + 1e-3) {
            throw Error("this part is longer than the loop of {} beats", loopBeats);
        }
    }

    void AddNote(std::string_view text) {
        Note note = part->pattern;
        note.start = static_cast<float>(part->now);
        // The mark is taken off first, so it stands after a slide, as in 1>5!. In a chord it
        // belongs to its own note, as the chord is already split.
        if (text.ends_with('!') || text.ends_with('?')) {
            note.gain *= text.back() == '!' ? kAccentGain : kSoftGain;
            text.remove_suffix(1);
        }
        const std::size_t slide = text.find('>');
        note.pitch = DegreePitch(text.substr(0, slide), part->tonic);
        note.endPitch = slide == std::string_view::npos ? note.pitch : DegreePitch(text.substr(slide + 1), part->tonic);
        score.notes.push_back(note);
    }

    Score score;
    // Stands for tempo 60 until the score sets another.
    float beat = 1;  // In seconds.
    float tonic = KeyPitch("D4");
    float loopBeats = 0;
    std::optional<Part> part;
};

}  // namespace

Score Score::Parse(std::string_view text, std::string_view file) {
    ScoreReader reader;
    // Counted before the line is read, so an error names the line that caused it. What Finish
    // throws gets the last line.
    int number = 0;
    try {
        for (const std::string_view line : SplitViews(text, "\n")) {
            ++number;
            reader.ReadLine(line.substr(0, line.find('#')));
        }
        return reader.Finish();
    } catch (const Error& error) {
        throw ContentError({std::string(file), number}, "{}", error.what());
    }
}

}  // namespace selvarn::packer
