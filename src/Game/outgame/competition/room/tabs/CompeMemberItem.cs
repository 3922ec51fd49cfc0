using System.Reactive;
using common;

namespace Main.Competition;

/// <summary>A member of the room.</summary>
public sealed class CompeMemberItem(
    CompeMemberProfile aMember, Func<IObservable<Unit>> aOnMoveToGuildView, Func<IObservable<Unit>> aOnReturnFromGuildView)
{
    public structure.Profile Profile = aMember.ToProfile();
    public int BestPlayerCount = aMember.bestPlayerCount;

    /// <summary>In Unix seconds.</summary>
    public int CompeJoinDate = aMember.compeJoinDate;
    public CompetitionTeam Team = aMember.team;

    /// <summary>The player follows this member.</summary>
    public bool Follow = CacheData.ObservableUserData.IsFollow(aMember.userId);

    /// <summary>What the room does before the member's card leads to a guild, and when the player is back.</summary>
    public Func<IObservable<Unit>> OnMoveToGuildView = aOnMoveToGuildView, OnReturnFromGuildView = aOnReturnFromGuildView;
}
