using message;
using Network.WebSocket;
using packet;
using Servers.Game.Rewards;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>The boxes that open with time, or earlier for money.</summary>
internal static class TimeRewardRequests
{
    /// <summary>By so many seconds a client's clock may be ahead.</summary>
    private const int Grace = 3;

    public static ResGetTimeReward GetSlots(Call call, ReqGetTimeReward request) =>
        new ResGetTimeReward().With(static answer => answer.timeReward, call.SlotsOf(call.Player).All());

    /// <summary>The start date tells the box that the player has seen from a later one in the same slot.</summary>
    public static ResOpenTimeReward Open(Call call, ReqOpenTimeReward request)
    {
        Account player = call.Player;
        TimeReward box = Refuse.UnlessThere(player.TimeRewards.Find(request.index), Result.ERROR_ALREADY_RECIEVED);
        Refuse.Unless(request.startDate == ServerDateTime.FromString(box.startDate).ToUnixTime(), Result.ERROR_ALREADY_RECIEVED);
        int price = PriceOf(call, box);
        Refuse.Unless(request.useMoney >= price, Result.ERROR_OUT_OF_TERM);

        Treasury treasury = call.TreasuryOf(player, "time reward");
        treasury.TakeMoney(price);
        player.TimeRewards.Remove(box);
        ResOpenTimeReward answer = Unpack(call, BoxGrade.Of(box.type), treasury);
        answer.timeReward = new TimeReward { index = box.index };
        return answer;
    }

    /// <summary>The tutorial runs its box's wait down before the player's eyes.</summary>
    private static int PriceOf(Call call, TimeReward box)
    {
        if (box.obtainBy == TimeReward.ObtainBy.Tutorial) return 0;
        int secondsLeft = Math.Max(0, ServerDateTime.FromString(box.completedDate).ToUnixTime() - call.Now - Grace);
        return KyMasterDataAll.GetTimeRewardCost(secondsLeft, call.Tables.Parameter(vdx_Param_All_ID.REWARD_DATA_OPEN_MONEY));
    }

    private static ResOpenTimeReward Unpack(Call call, BoxGrade grade, Treasury treasury)
    {
        User user = call.Player.User;
        CardInfo card = treasury.GiveCard(grade.DrawCard(call.Tables, call.Now, call.Server.Settings.Chance));
        int energy = (int)MathF.Round(grade.Energy * (call.Tables.Levels.Find(user.level)?.exp_ratio ?? 1));
        treasury.GiveEnergy(energy);
        List<KyMasterDataAccountRecord> reached = treasury.GiveExperience(grade.Experience, call.Tables.Levels);
        int[] presents = [.. reached.Select(static level => level.reward_id_normal).Where(static id => id != 0)];
        foreach (int rewardId in presents) call.PresentsOf(call.Player).Send(rewardId);
        return new ResOpenTimeReward
        {
            cardInfo = card,
            addCnt = card.count > 1 ? 1 : 0,
            addBattleExp = energy,
            totalBattleExp = user.battleExp,
            addUserExp = grade.Experience,
            totalUserExp = user.exp,
            moneyCharge = user.moneyCharge,
            moneyFree = user.moneyFree,
            nowNewRewardCnt = presents.Length,
        }.With(static answer => answer.levels, reached.Select(static level => level.level));
    }
}
