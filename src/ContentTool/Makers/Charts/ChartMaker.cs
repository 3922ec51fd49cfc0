/*
 * Turns each chart text into one record file per level, and checks the song table against charts
 * and stories without making anything from it. Jobs lists the work. Make reads a chart's song line
 * into a Score and hands the level lines below it to Level, which lets ChartWriter pick the notes
 * and record them. Check reads the chart texts anew, not the made records, so the two kinds of job
 * share no state; both tell what is wrong through Mistakes and read on.
 */
namespace Vandrix.ContentTool;

/// <summary>Makes the rhythm game's charts, and checks that each song of its table has all that the game will ask for.</summary>
internal static class ChartMaker
{
    private const string Songs = "tables/DizeZiver_Music.csv", Failed = "FAILED";
    private static readonly string[] s_code =
        ["Makers/Recipes", "Makers/Music", "Makers/Charts", "Makers/Tables", "Build/Files", "Game/minigame/rhythm"];
    /// <summary>
    /// Level adds the place in this list to LEVEL_YWI_AS_EASY, so the order must stay that of the
    /// ids: HARD is 2, thus two above EASY.
    /// </summary>
    private static readonly string[] s_levels = ["EASY", "NORMAL", "HARD"];

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        string[] charts = source.Files("charts", ".txt");
        foreach (string file in charts)
        {
            // A song that does not exist is left out of the inputs; the job still runs, and Make
            // tells the mistake.
            string song = $"music/{SongOf(source.Text(file))}.txt";
            yield return new Job(
                "charts " + Path.GetFileNameWithoutExtension(file), source.Has(song) ? [file, song] : [file], s_code, mistakes => Make(source, file, mistakes));
        }
        if (source.Has(Songs))
            yield return new Job("songs", [Songs, .. charts, .. source.Files("stories", ".txt")], s_code,
                mistakes => Check(source, mistakes));
    }

    /// <summary>
    /// "song 12 tune" gives "tune". Without such a line FirstOrDefault gives a tuple whose Words is
    /// null, hence the "?.", and the answer is "".
    /// </summary>
    private static string SongOf(string text) =>
        Word.Lines(text).FirstOrDefault(static line => line.Words[0].Text == "song" && line.Words.Length > 2).Words?[2].Text ?? "";

    private static List<MadeFile> Make(SourceFolder source, string file, Mistakes mistakes)
    {
        string name = Path.GetFileNameWithoutExtension(file), text = source.Text(file), song = $"music/{SongOf(text)}.txt";
        var made = new List<MadeFile>();
        Score? score = null;
        int id = 0;
        // The recipe gets no text, as the loop reads the lines itself; it only ties each
        // RecipeLine to this file and its mistakes.
        var recipe = new Recipe(file, "", mistakes);
        foreach ((int line, Word[] words) in Word.Lines(text))
        {
            // A song line that fails one of these tests is told in the next branch. While score is
            // null, level lines are passed over.
            if (words[0].Text == "song" && words.Length == 3 && int.TryParse(words[1].Text, out id) && source.Has(song))
            {
                score = new Score(song, source.Text(song), mistakes);
                // The score is kept all the same, so that the levels below are still checked.
                if (!score.IsEven) mistakes.Add(file, line, words[2].Column, "a chart needs a song without swing, with a whole tempo");
            }
            else if (words[0].Text != "level") mistakes.Add(file, line, words[0].Column, "a chart begins with \"song ID FILE\", a tune of content/music; then come its levels");
            else if (score is not null)
            {
                KyMasterDataDizeZiverChartDataList? level = Level(score, new RecipeLine(recipe, line, words), id);
                if (level != null)
                    made.Add(new MadeFile($"{TableClass.AssetOf($"DizeZiver_{name}_{words[1].Text}")}.records",
                        RecordFormat.Encode(level!)));
            }
        }
        return made;
    }

    private static KyMasterDataDizeZiverChartDataList? Level(Score score, RecipeLine line, int song)
    {
        int level = Array.IndexOf(s_levels, line.Style);
        if (level < 0)
        {
            line.Mistake($"no level \"{line.Style}\": there are {string.Join(", ", s_levels)}");
            return null;
        }
        // "a+b,c" becomes [[a, b], [c]]: c is heard only in half bars where a and b are silent. An
        // empty option gives a single empty name, which the check below lets pass.
        string[][] voices = [.. line.Text("voices", "").Split(',').Select(static group => group.Split('+'))];
        string both = line.Text("both", "");
        foreach (string voice in voices.SelectMany(static group => group).Append(both))
            if (voice.Length > 0 && !score.Voices.Exists(known => known.Name == voice))
                line.Mistake("voices",
                    $"the song has no voice \"{voice}\"{NearestName.Hint(voice, score.Voices.Select(static known => known.Name))}");
        List<ChartNote> notes = new ChartWriter(score, voices, line.Number("every", 1), line.Number("hold", 4), both).Write();
        // The latest start of a tone in any voice, in eighths; how long that tone sounds does not
        // count.
        double end = score.Voices.SelectMany(static voice => voice.Tones).Select(tone => tone.Start / score.Eighth).DefaultIfEmpty(0).Max();
        // Notes come in order of time, so the last one tells how far the chart reaches. With a bar
        // of 8 and an end of 100, it must end at 84 or later.
        if (notes.Count == 0 || notes[^1].End < end - score.Bar * 2)
            line.Mistake("voices", "the song goes on for more than two bars after the last note");
        KyMasterDataDizeZiverChartDataList chart =
            ChartWriter.Record(score, notes, song, (int)MASTER_DIZEZIVER_ID.LEVEL_YWI_AS_EASY + level, (int)line.Number("speed", 200));
        // This has to follow the last option asked for, which is "speed" just above.
        line.CheckAllAsked();
        return chart;
    }

    /// <summary>A chart for each difficulty, and a scene for each way in which a song can go.</summary>
    private static List<MadeFile> Check(SourceFolder source, Mistakes mistakes)
    {
        var table = new CsvFile(Songs, source.Text(Songs), mistakes);
        foreach (CsvRow row in table.Rows)
        {
            CsvCell name = CsvFile.Cell(row, table.ColumnOf("chart_name")), levels = CsvFile.Cell(row, table.ColumnOf("difficult"));
            string file = $"charts/{name.Text}.txt", chart = source.Has(file) ? source.Text(file) : "";
            if (chart.Length == 0) table.Mistake(row, name, $"chart_name: there is no {file}");
            // FAILED is a way to end and no difficulty: "EASY,HARD" asks for two levels in the
            // chart, but for three scenes.
            foreach (string level in levels.Text.Split(',').Append(Failed))
            {
                // Without a chart, its absence is already told above, so its levels are not told
                // one by one.
                if (level != Failed
                    && chart.Length > 0
                    && !Word.Lines(chart).Any(line => line.Words is [{ Text: "level" }, var told, ..] && told.Text == level))
                    table.Mistake(row, levels, $"difficult: {file} has no level {level}");
                if (!source.Has($"stories/DizeZiverEnding_{name.Text}_{level}.txt"))
                    table.Mistake(row, levels, $"difficult: there is no scene stories/DizeZiverEnding_{name.Text}_{level}.txt");
            }
        }
        return [];
    }
}
