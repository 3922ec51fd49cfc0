/*
 * Lists the settled seasons with the player's result in each. BeforeDisplay loads the tables and
 * texts before it sends the request, because SetData builds the rows from the season table and
 * only looks up the results in the answer.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.History;

/// <summary>The player's results in all settled seasons, the latest first.</summary>
public sealed class SeasonHistoryView : MainContentView
{
    /// <summary>
    /// LIMIT is the number of results asked for, counted from offset 0.
    /// </summary>
    public const int PRE_SEASON_ID = 1, LIMIT = 100;

    public SeasonHistoryList seasonHistoryList = null!;

    /// <summary>Tells that no season has been settled.</summary>
    public SceneObject m_none = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataSeason>(),
            Load<KyMasterDataSeasonReward00>(),
            Load<KyMasterDataReward>(),
            Load<KyMasterDataExItemIcon>(),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            LoadText(TEXT_GROUP_INDEX.REWARD),
            LoadText(TEXT_GROUP_INDEX.SEASON))
        .SelectMany(static _ =>
            ObservableSocket.Request(new ReqGetSeasonHistory { offset = 0, limit = LIMIT, user_id = ObservableUserData.User!.userId }))
        .ThenShow(SetData);

    public void SetData(ResGetSeasonHistory response)
    {
        long now = ServerDateTime.Now().Ticks;
        // A season counts as settled once end01 has passed, but the order follows end02. One that
        // the answer lacks still gets a row, with a new result that holds only its id.
        seasonHistoryList.DataSource.Refill(KyMasterDataSeason.GetAllRecords()
            .Where(season => season.id != PRE_SEASON_ID && season.end01 <= now)
            .OrderByDescending(static season => season.end02)
            .Select(season => response.list.Find(told => told.seasonId == season.id) ?? new() { seasonId = season.id })
            .Select(static result => new SeasonHistoryItem(result)));
        seasonHistoryList.ScrollTo(0);
        // Read after the refill, so that it counts the new rows.
        m_none.SetActive(seasonHistoryList.DataSource.Count == 0);
    }
}
