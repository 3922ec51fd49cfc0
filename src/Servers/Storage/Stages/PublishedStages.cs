using System.Security.Cryptography;
using common;
using Microsoft.Data.Sqlite;
using Protocol;

namespace Servers.Storage;

/// <param name="IsPublic">else only who knows its number finds it</param>
internal sealed record PublishedStage(int Id, int Owner, StageMakerStageInfo Info, bool IsPublic, int Goods);

/// <summary>The stages that players have published.</summary>
internal sealed class PublishedStages(Database database)
{
    /// <summary>Between two numbers. Players can type eight digits.</summary>
    private const int WidestGap = 2000;

    public PublishedStage? Find(int id) =>
        database.Rows($"SELECT id, owner, info, is_public, goods FROM stages WHERE id = {id}", Read).FirstOrDefault();

    /// <summary>The latest first.</summary>
    public List<PublishedStage> OfOwner(int owner) =>
        database.Rows($"SELECT id, owner, info, is_public, goods FROM stages WHERE owner = {owner} ORDER BY id DESC", Read);

    public int CountOf(int owner) => (int)database.Number($"SELECT count(*) FROM stages WHERE owner = {owner}")!;

    /// <summary>Its number is somewhat higher than the last one, so that nobody finds a stage that is not public by counting.</summary>
    /// <returns>the number</returns>
    public int Add(int owner, StageMakerStageInfo info, bool isPublic, byte[] data, byte[]? banner)
    {
        int id = (int)database.Number(
            $"""
            INSERT INTO stages (id, owner, name, info, is_public) VALUES (
                (SELECT coalesce(max(seq), 0) FROM sqlite_sequence WHERE name = 'stages') + {RandomNumberGenerator.GetInt32(1, WidestGap)},
                {owner}, {info.stageName}, {VdxSerializer.Encode(info)}, {isPublic}) RETURNING id
            """)!;
        database.Run($"INSERT INTO stage_files VALUES ({id}, {data}, {banner})");
        foreach (string end in PlainName.EndsOf(info.stageName))
            database.Run($"INSERT OR IGNORE INTO stage_name_ends VALUES ({end}, {id})");
        Tag(id, info.tags);
        return id;
    }

    public void SetPublic(int id, bool isPublic) => database.Run($"UPDATE stages SET is_public = {isPublic} WHERE id = {id}");

    public void SetTags(PublishedStage stage, IReadOnlyList<int> tags)
    {
        stage.Info.tags.Clear();
        stage.Info.tags.AddRange(tags);
        database.Run($"UPDATE stages SET info = {VdxSerializer.Encode(stage.Info)} WHERE id = {stage.Id}");
        database.Run($"DELETE FROM stage_tags WHERE stage = {stage.Id}");
        Tag(stage.Id, tags);
    }

    public void Remove(int id) => database.Run($"DELETE FROM stages WHERE id = {id}");

    /// <summary>Those whose names end with the text come first.</summary>
    public List<PublishedStage> SearchByName(string text, int offset, int limit)
    {
        string plain = PlainName.Of(text);
        return database.Rows(
            $"""
            SELECT DISTINCT id, owner, info, is_public, goods FROM stage_name_ends JOIN stages ON id = stage AND is_public
                WHERE name_end >= {plain} AND name_end < {plain + PlainName.PastEveryEnd}
                ORDER BY name_end, stage LIMIT {limit} OFFSET {offset}
            """,
            Read);
    }

    /// <summary>Those that have all of the tags, the latest first.</summary>
    public List<PublishedStage> SearchByTags(IReadOnlyList<int> tags, int offset, int limit)
    {
        int first = tags[0];
        return
        [
            .. database.Rows(
                $"""
                SELECT id, owner, info, is_public, goods FROM stage_tags JOIN stages ON id = stage AND is_public
                    WHERE tag = {first} ORDER BY stage DESC LIMIT {(tags.Count == 1 ? offset + limit : -1)}
                """,
                Read)
                .Where(stage => tags.All(stage.Info.tags.Contains))
                .Skip(offset)
                .Take(limit),
        ];
    }

    /// <summary>Those that most players have liked.</summary>
    public List<PublishedStage> Best(int limit) => database.Rows(
        $"SELECT id, owner, info, is_public, goods FROM stages WHERE is_public ORDER BY goods DESC, id LIMIT {limit}", Read);

    /// <summary>The newest ones.</summary>
    public List<PublishedStage> Latest(int limit) => database.Rows(
        $"SELECT id, owner, info, is_public, goods FROM stages WHERE is_public ORDER BY id DESC LIMIT {limit}", Read);

    internal static PublishedStage Read(SqliteDataReader row) =>
        new(row.GetInt32(0), row.GetInt32(1), StageDrafts.Info(row, 2), row.GetBoolean(3), row.GetInt32(4));

    private void Tag(int id, IReadOnlyList<int> tags)
    {
        foreach (int tag in tags) database.Run($"INSERT OR IGNORE INTO stage_tags VALUES ({tag}, {id})");
    }
}
