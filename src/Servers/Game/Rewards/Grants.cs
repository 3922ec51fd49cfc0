using Servers.Storage;
using structure;
using Vandrix;
using static Vandrix.MASTER_REWARD_ID;

namespace Servers.Game.Rewards;

/// <summary>Gives a player rows of the reward table, and collects what the client has to know of them.</summary>
internal sealed class Grants(Call call, Account owner, Treasury treasury)
{
    private readonly RewardOverwrite _changed = new();

    /// <returns>false, and nothing is given: there is no such row, or too few slots are free for its time rewards</returns>
    public bool TryGive(int rewardId)
    {
        if (call.Tables.Rewards.GetRecordById(rewardId) is not { } reward) return false;
        if (reward.Type == TYPE_TMR) return TryFillSlots(reward);
        Give(reward);
        return true;
    }

    /// <summary>The player, and all that has been given so far. Of two records of one thing the later one holds.</summary>
    public RewardOverwrite Overwrite()
    {
        _changed.user = owner.OwnUser();
        return _changed;
    }

    private bool TryFillSlots(KyMasterDataRewardRecord reward)
    {
        TimeRewardSlots slots = call.SlotsOf(owner);
        if (slots.FreeCount < reward.value) return false;
        for (int given = 0; given < reward.value; given++) _changed.timeReward.Add(slots.Fill(reward.tmr_id, TimeReward.ObtainBy.Event));
        return true;
    }

    private void Give(KyMasterDataRewardRecord reward)
    {
        switch (reward.Type)
        {
            case TYPE_MONEY: treasury.GiveFreeMoney(reward.value); break;
            case TYPE_PAID_MONEY: treasury.GivePaidMoney(reward.value); break;
            case TYPE_EXP: treasury.GiveEnergy(reward.value); break;
            case TYPE_CARD: _changed.cardInfo.Add(treasury.GiveCard(reward.card_id, reward.value)); break;
            case TYPE_HERO: _changed.heroInfo.Add(treasury.GiveCostume(reward.hero_id, reward.hero_variation_id)); break;
            case TYPE_HERO_TICKET or TYPE_CARD_TICKET:
                _changed.heroGachaTicketInfo.Add(treasury.GiveTickets(reward.ticket_id, reward.value));
                break;
            case TYPE_HERO_MEDAL or TYPE_FREE_MEDAL: _changed.userMedalInfo.Add(treasury.GiveMedals(reward.hero_id, reward.value)); break;
            case TYPE_SEASON_TICKET: _changed.seasonTicketInfo.Add(treasury.GiveSeasonTickets(reward.value)); break;
            case TYPE_ICON: Unlock(owner.Icons, _changed.iconIdList, reward.value); break;
            case TYPE_MESSAGE: Unlock(owner.Phrases, _changed.phraseIdList, reward.value); break;
            case TYPE_PROFILE_LABEL: Unlock(owner.Labels, _changed.profileLabelIdList, reward.value); break;
            default: throw new InvalidDataException($"The reward {reward.id} is of the unknown type {reward.type}.");
        }
    }

    private static void Unlock(NumberShelf owned, List<int> told, int id)
    {
        owned.Put(id);
        told.Add(id);
    }
}
