using Engine;
using Main.CacheData;
using Microsoft.Data.Sqlite;
using Protocol;
using structure;
using Vandrix;

namespace Game.Tests;

/// <summary>A player at home who can be given what it would take weeks to collect. The benchmarks use it as well.</summary>
public sealed class Collector : IDisposable
{
    private readonly HomeVisit _visit = new();

    public Collector()
    {
        Walk(HomeVisit.SignUp);
        Walk("tap LoginRewardGet/Next\ntap LoginRewardGet/Reserve\ntap LoginRewardSerial/Done");
        Walk("until HighlightView/Tabs\ntap ButtonClose\nwait 60");
    }

    public BattleStage World => _visit.World;

    public static T Screen<T>() where T : Component => Main.MainControl.Instance.GetComponentInChildren<T>(includeInactive: true)!;

    public static void Give(CardInfo card) => Store("cards", card.cardId, card, ObservableUserData.Card);
    public static void Give(HeroInfo hero) => Store("heroes", hero.heroId, hero, ObservableUserData.Hero);
    public static void Give(UserMedalInfo medals) => Store("medals", medals.medalType, medals, ObservableUserData.UserMedalInfos);

    public static void SetEnergy(int amount) => Change(user => user.battleExp = amount);

    /// <summary>On both sides.</summary>
    public static void Change(Action<User> change)
    {
        User user = ObservableUserData.User!;
        change(user);
        Run("UPDATE accounts SET user = $record", user);
    }

    /// <summary>What the server has, whatever the client believes.</summary>
    public static T? Stored<T>(string shelf, int key) where T : Record, new() =>
        Read<T>($"SELECT record FROM belongings WHERE shelf = '{shelf}' AND key = {key}");

    public static User StoredUser() => Read<User>("SELECT user FROM accounts")!;

    /// <summary>Lengthens this client's card table with copies of its rows, of which the player has two in three.</summary>
    public static void FillCardTable(int count)
    {
        List<KyMasterDataCardRecord> cards = KyMasterDataCard.Instance.GetAllRecords();
        for (int first = cards.Count, i = first; i < count; i++)
        {
            var copy = new KyMasterDataCardRecord();
            ObservableUserData.copyFields(typeof(KyMasterDataCardRecord), cards[i % first], copy);
            (copy.id, copy.display_order, copy.get_rank) = (1_000_000 + i, 1000 + i, i / 100);
            cards.Add(copy);
            if (i % 3 == 0) continue;
            ObservableUserData.Card.Add(new() { cardId = copy.id, count = 1 + i % 7, exp = i * 37 % 5000, acquisitionDate = i });
        }
    }

    public void Walk(string lines) => _visit.Walk(lines);
    public void Restart() => _visit.Restart();

    public void Dispose()
    {
        ObservableUserData.CardFilter = new();
        _visit.Dispose();
    }

    private static void Store<T>(string shelf, int key, T record, CacheData<int, T> cache) where T : Record
    {
        Run($"INSERT OR REPLACE INTO belongings VALUES ({ObservableUserData.User!.userId}, '{shelf}', {key}, $record)", record);
        cache.LastUpdate = DateTime.MinValue;
    }

    private static T? Read<T>(string query) where T : Record, new() =>
        Run(query, null) is byte[] bytes ? VdxSerializer.Decode<T>(bytes) : null;

    private static object? Run(string statement, Record? record)
    {
        using var file = new SqliteConnection($"Data Source={Path.Combine(Application.DataFolder, "server.db")};Pooling=false");
        file.Open();
        using SqliteCommand command = file.CreateCommand();
        command.CommandText = statement;
        if (record is not null) command.Parameters.AddWithValue("$record", VdxSerializer.Encode(record));
        return command.ExecuteScalar();
    }
}
