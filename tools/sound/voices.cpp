#include "tools/sound/voices.h"

#include <QTemporaryDir>

#include "tools/sound/system.h"

static constexpr const char* festivalVoice =
    "/usr/share/festival/voices/us/cmu_us_slt_arctic_hts/hts/cmu_us_slt_arctic_hts.htsvoice";

/// Festival splits the words into phonemes, and describes the place of each in its word and sentence.
/// hts_engine turns that into sound, with the speaker's throat and pitch.
static const QString festivalScript = R"(
(voice_cmu_us_slt_arctic_hts)
(set! out (fopen "%1/speech" "w"))
(set! tts_hooks (list (lambda (utt)
  (utt.synth utt)
  (mapcar (lambda (line) (format out "%s" line)) (hts_dump_feats_string_list utt hts_feats_list))
  utt)))
(tts_file "%1/words")
(fclose out)
)";

Samples speak(const QString& words, const QString& manner) {
    const QTemporaryDir folder;
    const QString path = folder.path(), spoken = path + "/spoken.wav";
    write(path + "/words", words.toUtf8());

    const QStringList parts = manner.split(" | ");
    const QStringList options = parts[0].split(' ').mid(1);
    if (manner.startsWith("flite ")) {
        run("flite", QStringList{"-voice"} + options + QStringList{"-f", path + "/words", "-o", spoken});
    } else {
        write(path + "/script", festivalScript.arg(path).toUtf8());
        run("festival", {"-b", path + "/script"});
        run("hts_engine",
            QStringList{"-m", festivalVoice, "-ow", spoken} + options + QStringList{path + "/speech"});
    }
    Samples voice = Samples::fromFile(spoken);
    voice.amplify(-6 - voice.peak());
    if (parts.size() > 1) voice.apply(parts[1].split(' '));
    return voice;
}
