namespace Vandrix.ContentTool;

/// <summary>Makes sounds out of one line each.</summary>
internal static class SoundMaker
{
    private const int Rate = 44100;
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
    ];

    private static IEnumerable<MadeFile> Sounds(SourceFolder source, string file, string folder, Mistakes mistakes)
    {
        foreach ((int line, Word[] words) in Word.Lines(source.Text(file)))
        {
            float? round = words.Length > 1 ? SoundLine.ReadRound(words[1].Text) : null;
            SoundLine.Note[] notes = [.. words[(round is null ? 1 : 2)..].Select(
                word => SoundLine.Read(word.Text, what => mistakes.Add(file, line, word.Column, what)))
                .OfType<SoundLine.Note>()];
            if (notes.Length == 0)
            {
                if (words.Length == 1) mistakes.Add(file, line, words[0].Column, $"{words[0].Text} has no notes");
                continue;
            }
            var sound = new Synthesiser(Rate, notes.Max(note => note.End));
            foreach (SoundLine.Note n in notes) sound.Play(n.Instrument, n.Start, n.Pitch, n.ToPitch, n.Length, n.Volume * 0.7f);
            if (round is { } length) sound.GoRound(length);
            yield return new MadeFile($"{folder}/{words[0].Text}.wav", sound.ToWav());
        }
    }
}
