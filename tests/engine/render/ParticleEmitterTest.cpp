/*
 * Checks the life of particles by stepping frames and reading the emitter's list. Make() builds
 * the emitter from a template's attribute text, so the parsing of attributes is exercised too.
 */
#include "engine/base/Random.h"
#include "engine/bundle/Template.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/scene/Node.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

class ParticleEmitterTest : public EngineTest {
protected:
    static Ref<ParticleEmitter> Make(const std::string& attributes) {
        return Template("sparks", "<particles " + attributes + "/>").Instantiate()->GetComponent<ParticleEmitter>();
    }
};

TEST_F(ParticleEmitterTest, ABurstDiesAwayAndComesAgainWhenShownAgain) {
    const auto emitter = Make(R"(burst="7" life="0.2 0.4")");
    for (int showing = 0; showing < 2; ++showing) {
        StepFrames();
        EXPECT_EQ(emitter->GetParticles().size(), 7u);
        // Longer than the longest life of 0.4, so the burst is over before the node is hidden and
        // shown again.
        StepSeconds(0.5f);
        EXPECT_TRUE(emitter->GetParticles().empty());
        emitter->GetNode()->SetActive(false);
        emitter->GetNode()->SetActive(true);
    }
}

TEST_F(ParticleEmitterTest, ATrailStaysWhereItWasBorn) {
    const auto emitter = Make(R"(burst="1" speed="0" trail="true")");
    StepFrames();
    emitter->GetNode()->SetLocalX(30);
    StepFrames(2);
    // Positions are relative to the emitter: it moved 30 to the right, so a particle that stayed
    // behind reads -30.
    EXPECT_THAT(emitter->GetParticles().front().position, IsNear(-30, 0));
}

TEST_F(ParticleEmitterTest, AFloodIsBoundedAndLeavesTheGamesGeneratorAlone) {
    Random::Seed(5);
    const double expected = Random::Fraction();
    // Seeding again makes the next fraction equal `expected`, unless the emitter draws from the
    // same generator in between.
    Random::Seed(5);
    const auto emitter = Make(R"(rate="1e20")");
    StepFrames(3);
    EXPECT_EQ(emitter->GetParticles().size(), ParticleEmitter::kMostParticles);
    EXPECT_EQ(Random::Fraction(), expected);
}

}  // namespace
}  // namespace selvarn
