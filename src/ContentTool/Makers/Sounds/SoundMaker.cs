namespace Vandrix.ContentTool;

/// <summary>Makes sounds out of one line each, and tunes out of scores.</summary>
internal static class SoundMaker
{
    private const int Rate = 44100, TuneRate = 32000;
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Sounds", "Build/Files"];

    public static IEnumerable<Job> Jobs(SourceFolder source) =>
    [
        .. source.Files("sounds", ".txt")
        .Select(file => new Job(
            "sounds " + Path.GetFileNameWithoutExtension(file), [file], s_code, mistakes => Sounds(source, file, "sounds", mistakes))),
        .. Kit.With(source, Kit.Sounds)
        .Select(kit => new Job(
            "sounds " + kit.Folder,
            kit.Existing(Kit.Sounds),
            s_code,
            mistakes => Sounds(source, kit.PathOf(Kit.Sounds), "sounds/" + kit.Name, mistakes))),
        .. source.Files("music", ".txt")
        .Select(file => new Job(
            "tune " + Path.GetFileNameWithoutExtension(file), [file], s_code, mistakes => [Tune(file, source.Text(file), mistakes)])),
    ];

    private static IEnumerable<MadeFile> Sounds(SourceFolder source, string file, string folder, Mistakes mistakes)
    {
        foreach ((int line, Word[] words) in Word.Lines(source.Text(file)))
        {
            SoundLine.Note[] notes = [.. words[1..].Select(
                word => SoundLine.Read(word.Text, what => mistakes.Add(file, line, word.Column, what)))
                .OfType<SoundLine.Note>()];
            if (notes.Length == 0)
            {
                if (words.Length == 1) mistakes.Add(file, line, words[0].Column, $"{words[0].Text} has no notes");
                continue;
            }
            var sound = new Synthesiser(Rate, notes.Max(note => note.End));
            foreach (SoundLine.Note n in notes) sound.Play(n.Instrument, n.Start, n.Pitch, n.ToPitch, n.Length, n.Volume * 0.7f);
            yield return new MadeFile($"{folder}/{words[0].Text}.wav", sound.ToWav());
        }
    }

    /// <summary>
    /// A score: "tempo 96", then lines of an instrument with its volume and a note, "-" (goes on) or "." (silence) for each
    /// eighth; "|" is for the eye. Lines of one instrument follow each other. The tune goes round without a seam.
    /// </summary>
    private static MadeFile Tune(string file, string text, Mistakes mistakes)
    {
        float beat = 0.3f;
        var voices = new Dictionary<string, List<(int Line, Word Word)>>();
        foreach ((int line, Word[] words) in Word.Lines(text))
        {
            if (words[0].Text == "tempo" && words.Length == 2 && float.TryParse(words[1].Text, out float tempo) && tempo > 0)
                beat = 30 / tempo;
            else
            {
                if (!voices.TryGetValue(words[0].Text, out List<(int, Word)>? voice)) voices[words[0].Text] = voice = [];
                voice.AddRange(words[1..].Where(word => word.Text != "|").Select(word => (line, word)));
            }
        }
        int length = voices.Values.Select(voice => voice.Count).DefaultIfEmpty(1).Max();
        var tune = new Synthesiser(TuneRate, length * beat, isRound: true);
        foreach ((string name, List<(int Line, Word Word)> voice) in voices)
        {
            if (voice.Count != length)
                mistakes.Add(file, voice[^1].Line, voice[^1].Word.Column, $"{name} has {voice.Count} eighths, the longest voice {length}");
            for (int i = 0; i < voice.Count; i++)
            {
                (int line, Word word) = voice[i];
                if (word.Text is "." or "-") continue;
                int held = 1;
                while (i + held < voice.Count && voice[i + held].Word.Text == "-") held++;
                foreach (string pitch in word.Text.Split('+'))
                {
                    string[] parts = name.Split('*');
                    if (SoundLine.Read(
                        $"{parts[0]}:{pitch}{(parts.Length > 1 ? "*" + parts[1] : "")}",
                        what => mistakes.Add(file, line, word.Column, what)) is { } n)
                        tune.Play(n.Instrument, i * beat, n.Pitch, n.ToPitch, held * beat * 0.95f, n.Volume * 0.4f);
                }
            }
        }
        return new MadeFile($"BGM/{Path.GetFileNameWithoutExtension(file)}.wav", tune.ToWav());
    }
}
