# Reads one sound's recipe and prints the sox command that renders it. README.md says how recipes are written.

function seconds(samples) { return samples + 0 "s" }

# Semitones above A4, the way sox likes a pitch best: "Bb3" -> -11
function pitch(note,    letter, value, i) {
    letter = toupper(substr(note, 1, 1))
    value = index("C D EF G A B", letter) - 10
    for (i = 2; i <= length(note); ++i) {
        if (substr(note, i, 1) == "#") ++value
        else if (substr(note, i, 1) == "b") --value
        else value += 12 * (substr(note, i) - 4)
    }
    return value
}

# "sine mix @+12" for the notes 3 and 7 -> "sine mix %15 sine mix %19": one channel a note
function tuned(line,    words, count, i, n, result, wave) {
    count = split(line, words, " ")
    for (i = 1; i <= count; ++i) {
        wave = words[i]
        if (words[i + 1] == "mix") wave = wave " " words[++i]
        if (words[i + 1] ~ /^@/) {
            ++i
            for (n = 1; n <= notes; ++n) result = result " " wave " %" (pitches[n] + substr(words[i], 2))
        } else {
            result = result " " wave
        }
    }
    return result
}

function layer(input, effects) {
    layers = layers " \"|sox " input " -p " effects "\""
    ++layer_count
}

function silence(channels) { return "-r " rate " -c " channels " -n" }

function say(character, text,    spoken) {
    spoken = out "." layer_count
    print text > (spoken ".txt")
    print "espeak-ng -m " speech[character] " -f " spoken ".txt -w " spoken ".wav"
    layer(spoken ".wav", sound_of[character])
}

function score(player, times, line,    words, count, i, n, parts, chord, chord_size, steps, at, delays, volumes) {
    notes = at = 0
    count = split(line, words, " ")
    for (i = 1; i <= count; ++i) {
        if (words[i] == "|") continue
        steps = split(words[i], parts, "/") == 2 ? parts[2] : 1
        if (parts[1] != "-") {
            chord_size = split(parts[1], chord, "+")
            for (n = 1; n <= chord_size; ++n) {
                pitches[++notes] = pitch(chord[n])
                delays = delays " " seconds(at)
                # Small letters play softly. An eighth leaves room for notes that sound together.
                volumes = volumes (notes > 1 ? "," : "") notes "v" (chord[n] ~ /^[a-z]/ ? 0.06 : 0.125)
            }
        }
        at += steps * step
    }
    if (notes)
        layer((times > 1 ? "-V1 " : "") silence(notes), tuned(instruments[player]) " delay" delays " remix " volumes \
            (times > 1 ? " pad 0 " seconds(at) " trim 0 " seconds(at) " repeat " (times - 1) : "") \
            " pad " seconds(position[player]))
    position[player] += at * times
}

$1 == "say" { name = $2; $1 = $2 = ""; say(name, $0); next }
{ sub(/#( .*)?$/, ""); $1 = $1 }
$1 == "" { next }
$1 == "instrument" { name = $2; $1 = $2 = ""; instruments[name] = $0; next }
$1 == "character" {
    name = $2; $1 = $2 = ""
    split($0, parts, "|")
    speech[name] = parts[1]; sound_of[name] = parts[2]
    next
}
$1 == "step" { step = int($2 * rate + 0.5); split("", position); next }
$1 == "loop" { loop = $2 ~ /steps$/ ? int($2) * step : int($2 * rate); next }
$1 == "all" { $1 = ""; whole = whole $0; next }
$1 == "at" { start = $2; $1 = $2 = ""; layer(silence(1), $0 " pad " start); next }
$1 ~ /:$/ { name = substr($1, 1, length($1) - 1); $1 = ""; score(name, 1, $0); next }
$2 ~ /^x[0-9]+:$/ { name = $1; times = substr($2, 2) + 0; $1 = $2 = ""; score(name, times, $0); next }
{ layer(silence(1), $0) }

END {
    if (!layer_count) exit 1
    if (loop) whole = " pad 0 3" whole  # room for what rings on
    printf "sox %s%s -b 32 %s%s gain -n -3%s\n", (layer_count > 1 ? "-m" : ""), layers, out, whole, \
        (loop ? "" : " reverse silence 1 .01 .1% reverse")  # it ends when nothing is heard any more
    if (loop)  # what sounds on past the end is heard at the beginning of the next round
        printf "sox -m -v 1 \"|sox %s -p trim 0 %ds\" -v 1 \"|sox %s -p trim %ds\" -b 32 %s.loop.wav trim 0 %ds gain -n -3\nmv %s.loop.wav %s\n", \
            out, loop, out, loop, out, loop, out, out
}
