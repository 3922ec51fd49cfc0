using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Rewards;

/// <summary>The presents that a player gets at the place of an event, one for each event.</summary>
internal sealed class PlaceRewards(Call call, Account owner)
{
    /// <summary>Their ids lie above those of all other presents.</summary>
    private const long FirstId = 1L << 40;

    /// <summary>In metres.</summary>
    private const double Reach = 500, EarthRadius = 6_371_000;

    public static bool Has(long presentId) => presentId >= FirstId;

    public IEnumerable<RewardBox> Waiting() => call.Tables.PlaceRewards.recordList
        .Where(row => IsRunning(row) && owner.Counters[TakenMark(row)] == 0)
        .Select(static row => new RewardBox { id = FirstId + row.id, gpsId = row.id, rewardId = row.reward_id });

    /// <returns>false: the player has no room for it</returns>
    public bool Open(long presentId, double latitude, double longitude, Grants grants)
    {
        KyMasterDataRewardGpsRecord row = Refuse.UnlessThere(call.Tables.PlaceRewards.GetRecordById(presentId - FirstId));
        Refuse.Unless(IsRunning(row), Result.ERROR_OUT_OF_TERM);
        Refuse.Unless(owner.Counters[TakenMark(row)] == 0, Result.ERROR_ALREADY_RECIEVED);
        Refuse.Unless(Math.Abs(latitude) <= 90 && Math.Abs(longitude) <= 180 && (latitude, longitude) != (0, 0), Result.ERROR_GPS_LOCATION);
        Refuse.Unless(Distance(row, latitude, longitude) <= Reach, Result.ERROR_GPS_RANGE);
        if (!grants.TryGive(row.reward_id)) return false;
        owner.Counters[TakenMark(row)] = 1;
        return true;
    }

    private static string TakenMark(KyMasterDataRewardGpsRecord row) => $"place reward {row.group_id}";

    /// <summary>Along the earth's surface.</summary>
    private static double Distance(KyMasterDataRewardGpsRecord place, double latitude, double longitude)
    {
        double north = Math.Sin(double.DegreesToRadians(latitude - place.lat) / 2);
        double east = Math.Sin(double.DegreesToRadians(longitude - place.lng) / 2);
        double narrowing = Math.Cos(double.DegreesToRadians(latitude)) * Math.Cos(double.DegreesToRadians(place.lat));
        return 2 * EarthRadius * Math.Asin(Math.Sqrt(north * north + narrowing * east * east));
    }

    private bool IsRunning(KyMasterDataRewardGpsRecord row) => ServerDay.IsBetween(row.start_date, row.end_date, call.Now);
}
