using common;
using Microsoft.Data.Sqlite;
using Protocol;

namespace Servers.Storage;

/// <summary>The server's copies of the stages that players are building, one for each of their slots.</summary>
internal sealed class StageDrafts(Database database)
{
    public List<EditCustomStageInfo> Of(int account) => database.Rows(
        $"SELECT slot, info FROM stage_drafts WHERE account = {account} ORDER BY slot",
        static row => new EditCustomStageInfo { editNo = row.GetInt32(0), stageInfo = Info(row, 1) });

    public void Put(int account, int slot, StageMakerStageInfo info, byte[]? data, byte[]? banner) => database.Run(
        $"INSERT OR REPLACE INTO stage_drafts VALUES ({account}, {slot}, {VdxSerializer.Encode(info)}, {data}, {banner})");

    public void Remove(int account, int slot) => database.Run($"DELETE FROM stage_drafts WHERE account = {account} AND slot = {slot}");

    public byte[]? Data(int account, int slot) =>
        database.Bytes($"SELECT data FROM stage_drafts WHERE account = {account} AND slot = {slot}");

    public byte[]? Banner(int account, int slot) =>
        database.Bytes($"SELECT banner FROM stage_drafts WHERE account = {account} AND slot = {slot}");

    /// <summary>"" when none has ever been told.</summary>
    public string Device(int account) => database.Text($"SELECT device FROM stage_devices WHERE account = {account}") ?? "";

    public void SetDevice(int account, string device) => database.Run($"INSERT OR REPLACE INTO stage_devices VALUES ({account}, {device})");

    internal static StageMakerStageInfo Info(SqliteDataReader row, int column) =>
        VdxSerializer.Decode<StageMakerStageInfo>((byte[])row.GetValue(column));
}
