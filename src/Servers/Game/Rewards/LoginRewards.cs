using message;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;
using static Vandrix.MASTER_REWARD_ID;

namespace Servers.Game.Rewards;

/// <summary>What a player gets for the first visit of a day. All of it goes into the present box, so no lost answer loses it.</summary>
internal sealed class LoginRewards(Call call, Account owner)
{
    private const string LastDay = "last login reward day";

    private readonly int _today = ServerDay.Of(call.Now);

    /// <summary>Gives the day's rewards unless they have been given, and names them and tomorrow's in the answer.</summary>
    public void AddTo(ResGetHighlight answer)
    {
        int lastDay = (int)owner.Counters[LastDay];
        if (lastDay < _today || ServerDay.IsFarAhead(lastDay, call.Now))
        {
            owner.Counters[LastDay] = _today;
            GiveEventRewards(answer, lastDay);
            AdvanceStreak(answer, isUnbroken: lastDay == _today - 1);
            AdvanceCampaigns(answer, lastDay);
        }
        answer.rewardLoginStraightList.AddRange(owner.Streak.All());
    }

    /// <param name="index">of the three choices; -1 leaves the reservation as it is</param>
    public RewardLoginStraight Reserve(int dayId, int index)
    {
        RewardLoginStraight next = Refuse.UnlessThere(owner.Streak.All().Find(streak => streak.rewardLoginStraightId == dayId));
        if (index == -1) return next;
        int[] choices = Refuse.UnlessThere(call.Tables.StreakDays.GetRecordById(dayId)).Choices();
        Refuse.Unless(index >= 0 && index < choices.Length);
        next.reserveRewardId = choices[index];
        next.reserveDate = call.Now;
        owner.Streak.Put(next);
        return next;
    }

    private bool IsRunning(long start, long end) => ServerDay.IsBetween(start, end, call.Now);

    private void GiveEventRewards(ResGetHighlight answer, int lastDay)
    {
        foreach (KyMasterDataRewardLoginRecord row in call.Tables.LoginRewards.recordList)
        {
            if (!IsRunning(row.start, row.end)) continue;
            int firstDay = (new DateTime(row.start) - Network.WebSocket.ServerDateTime.Epoch).Days;
            int roundBegan = row.every > 0 ? _today - (_today - firstDay) % row.every : firstDay;
            if (lastDay >= roundBegan) continue;
            call.PresentsOf(owner).Send(row.reward_id);
            answer.rewardLoginIdList.Add(row.id);
        }
    }

    /// <summary>After a missed day the streak begins anew, but what was reserved is still given.</summary>
    private void AdvanceStreak(ResGetHighlight answer, bool isUnbroken)
    {
        KyMasterDataRewardLoginStraightList days = call.Tables.StreakDays;
        RewardLoginStraight? reserved = owner.Streak.All().FirstOrDefault();
        KyMasterDataRewardLoginStraightRecord? day =
            isUnbroken && reserved is not null ? days.GetRecordById(reserved.rewardLoginStraightId) : null;
        int count = day is null ? 1 : reserved!.count + 1;
        day ??= days.recordList.Find(row => IsRunning(row.start, row.end));
        if (day is null || days.GetRecordById(day.reservation_id) is not { } next) return;

        RewardLoginStraight today = Entry(day.id, reserved?.reserveRewardId ?? day.reward_id00, count);
        today.isToday = true;
        call.PresentsOf(owner).Send(today.reserveRewardId);
        answer.rewardLoginStraightList.Add(today);
        owner.Streak.Put(Entry(next.id, next.reward_id00, count));
    }

    private RewardLoginStraight Entry(int dayId, int rewardId, int count) =>
        new() { rewardLoginStraightId = dayId, reserveRewardId = rewardId, count = count, lastDate = call.Now, reserveDate = call.Now };

    private void AdvanceCampaigns(ResGetHighlight answer, int lastDay)
    {
        foreach (KyMasterDataRewardSerialRecord row in call.Tables.Campaigns.recordList)
        {
            if (!IsRunning(row.start, row.end)) continue;
            ResGetHighlight.RewardLoginSerial? campaign = owner.Campaigns.Find(row.id);
            if (campaign is not null && HasDaysLeft(row, campaign)) campaign.reward_index++;
            else if (Begins(row, campaign is null, lastDay, isDayEmpty: answer.rewardLoginSerial.Count == 0))
                campaign = new ResGetHighlight.RewardLoginSerial { id = row.id, first_date = ServerDay.StartOf(_today) };
            else continue;
            owner.Campaigns.Put(campaign);
            call.PresentsOf(owner).Send(row.Days()[campaign.reward_index]);
            answer.rewardLoginSerial.Add(campaign);
        }
    }

    private bool HasDaysLeft(KyMasterDataRewardSerialRecord row, ResGetHighlight.RewardLoginSerial campaign) =>
        campaign.reward_index + 1 < row.Days().Length
        && (row.Type == SERIAL_EVENT00 || _today < ServerDay.Of((int)campaign.first_date) + row.period);

    /// <param name="isDayEmpty">no campaign of an earlier row has given anything today</param>
    private bool Begins(KyMasterDataRewardSerialRecord row, bool isFirstTime, int lastDay, bool isDayEmpty) => row.Type switch
    {
        SERIAL_COMEBACK00 => lastDay > 0 && _today - lastDay > row.param1,
        SERIAL_LOGIN00 => isDayEmpty,
        _ => isFirstTime,
    };
}
