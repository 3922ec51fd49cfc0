namespace Servers.Content;

/// <summary>Whether the content has what a command line names. It is read without the game.</summary>
/// <param name="bundleFolder">none: the one that belongs to this program</param>
public sealed class ContentNames(string? bundleFolder = null)
{
    private readonly Tables _tables = new(new ContentServer(bundleFolder));

    /// <param name="file">such as "an00"</param>
    public bool HasHero(string file) => _tables.Heroes.recordList.Exists(hero => hero.file == file);

    public bool HasCard(int id) => _tables.Cards.GetRecordById(id) is not null;

    /// <param name="file">of an arena, such as "st04", or of a stage of pieces, such as "harbour"</param>
    public bool HasArena(string file) =>
        _tables.Stages.recordList.Exists(stage => stage.file == file)
        || _tables.Surroundings.recordList.Exists(stage => Path.GetFileName(stage.map_data_file) == file);
}
