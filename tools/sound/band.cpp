#include "tools/sound/band.h"

#include <QTemporaryDir>
#include <array>

#include "tools/sound/system.h"

static constexpr const char* soundfont = "/usr/share/sounds/sf3/MuseScore_General_Full.sf3";

/// Converts a tune to MIDI, with 480 ticks per quarter note.
static QByteArray midi(const QString& abc) {
    const QTemporaryDir folder;
    const QString tune = folder.filePath("tune.abc"), played = folder.filePath("tune.mid");
    write(tune, abc.toUtf8());
    const QByteArray said = run("abc2midi", {tune, "-o", played});
    if (said.contains("Error")) fail(said);
    return read(played);
}

void Band::gather() {
    settings_.reset(new_fluid_settings());
    fluid_settings_setnum(settings_.get(), "synth.sample-rate", Samples::rate);
    fluid_settings_setnum(settings_.get(), "synth.gain", 0.5);
    fluid_settings_setint(settings_.get(), "synth.reverb.active", 0);  // the recipe adds the reverb
    fluid_settings_setint(settings_.get(), "synth.chorus.active", 0);
    fluid_settings_setint(settings_.get(), "synth.dynamic-sample-loading", 1);
    fluid_settings_setstr(settings_.get(), "player.timing-source", "sample");
    synth_.reset(new_fluid_synth(settings_.get()));
    if (fluid_synth_sfload(synth_.get(), soundfont, 1) == FLUID_FAILED)
        fail(QString("can't read ") + soundfont);
}

Band::Played Band::play(const QString& abc) {
    const QByteArray score = midi(abc);
    const std::lock_guard oneByOne(playing_);
    if (!synth_) gather();
    const std::unique_ptr<fluid_player_t, Removed<delete_fluid_player>> player(
        new_fluid_player(synth_.get()));
    fluid_player_add_mem(player.get(), score.constData(), std::size_t(score.size()));
    fluid_player_play(player.get());

    Played played{};
    std::array<float, 128> block{};
    while (fluid_player_get_status(player.get()) == FLUID_PLAYER_PLAYING ||
           fluid_synth_get_active_voice_count(synth_.get()) > 0) {
        fluid_synth_write_float(synth_.get(), block.size() / 2, block.data(), 0, 2, block.data(), 1, 2);
        played.sound.append(block.data(), block.size() / 2);
    }
    // abc2midi ends a track a few ticks after its last beat, so round down to an eighth note.
    const double quarters = fluid_player_get_total_ticks(player.get()) / 240 / 2.;
    played.seconds = quarters * fluid_player_get_midi_tempo(player.get()) / 1e6;
    fluid_synth_system_reset(synth_.get());
    return played;
}
