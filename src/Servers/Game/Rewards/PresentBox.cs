using Servers.Storage;
using structure;

namespace Servers.Game.Rewards;

/// <summary>The rewards that wait for a player to take them, each for thirty days. A long absence costs none of them.</summary>
internal sealed class PresentBox(Account owner, int now)
{
    private const string LastId = "last present";

    private static readonly int s_life = (int)TimeSpan.FromDays(30).TotalSeconds, s_absence = (int)TimeSpan.FromDays(7).TotalSeconds;

    public int Count => Waiting().Count;

    /// <summary>Those that the player has not been shown.</summary>
    public int NewCount => Waiting().Count(static present => present.isNew);

    /// <returns>the present's id</returns>
    public long Send(int rewardId)
    {
        long id = ++owner.Counters[LastId];
        owner.Presents.Put(new RewardBox { id = id, rewardId = rewardId, isNew = true, sentDate = now, limitDate = now + s_life });
        return id;
    }

    /// <summary>After more than a week away, the thirty days begin anew for all that waited at the last visit or has come since.</summary>
    public void WelcomeBack(int lastVisit)
    {
        if (now - lastVisit <= s_absence) return;
        foreach (RewardBox present in owner.Presents.All().Where(present => present.limitDate > lastVisit))
        {
            present.limitDate = now + s_life;
            owner.Presents.Put(present);
        }
    }

    /// <summary>The waiting presents. From now on they are not new, and those whose time is over are gone.</summary>
    public List<RewardBox> Show()
    {
        List<RewardBox> shown = Waiting();
        foreach (RewardBox present in owner.Presents.All())
        {
            if (!IsWaiting(present)) owner.Presents.Remove(present);
            else if (present.isNew) MarkSeen(present);
        }
        return shown;
    }

    /// <returns>those of the wished presents that could be given</returns>
    public List<long> Open(List<long> ids, Grants grants)
    {
        List<long> opened = [];
        foreach (RewardBox present in Waiting())
        {
            if (!ids.Contains(present.id) || !grants.TryGive(present.rewardId)) continue;
            owner.Presents.Remove(present);
            opened.Add(present.id);
        }
        return opened;
    }

    private List<RewardBox> Waiting() => owner.Presents.All().FindAll(IsWaiting);

    private bool IsWaiting(RewardBox present) => now < present.limitDate;

    private void MarkSeen(RewardBox present)
    {
        present.isNew = false;
        owner.Presents.Put(present);
    }
}
