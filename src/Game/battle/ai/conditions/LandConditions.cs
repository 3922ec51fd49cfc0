/*
 * Answers the tree's questions on lands: who owns a numbered base, how many heroes stand in an
 * owner's lands, and which lands are within walking range. The abstract classes hold the logic in
 * Holds, which the base class calls only with a valid hero, and their sealed classes pick the
 * sides. Sides are seen from the hero's own group, except in the GroupRangeCondition classes,
 * which start from the tree's GroupId variable.
 */
namespace Vandrix;

// Questions about who owns the lands, who stands in them, and which are near.

/// <summary>The base with a number belongs to a side.</summary>
public abstract class BaseOwnerCondition(Side owner) : BtCndHasAiParamLink
{
    public SharedInt BaseNo = null!;

    protected override bool Holds()
    {
        // A group that is no team gets a no to the enemy question, while the free and friend
        // questions still go on to the lookup.
        if (BaseNo.IsNone || (owner == Side.Enemy && !_groupId.IsTeam())) return false;
        KyStageLand? land = KyAIUtility.LandOfBase(_groupId, BaseNo.Value);
        return land != null && land.IsOf(_groupId.On(owner));
    }
}

public sealed class BtCndBaseIsEnemy() : BaseOwnerCondition(Side.Enemy);
public sealed class BtCndBaseIsFree() : BaseOwnerCondition(Side.Free);
public sealed class BtCndBaseIsFriend() : BaseOwnerCondition(Side.Friend);

/// <summary>At least so many heroes of a team stand in lands of an owner. The hero counts among its friends.</summary>
public abstract class HeroesInLandsCondition(Side owner, Side team) : BtCndHasAiParamLink
{
    public SharedInt Count = null!;

    protected override bool Holds()
    {
        int count = 0;
        // Each hero adds one at most, even when standing in two such lands at once. With a Count
        // of 0 the answer is yes even if nobody is there.
        foreach (KyBattlePlayer player in Around.Living(_groupId.On(team)))
            if (player.m_heroLink.StandsInLandOf(_groupId.On(owner))) count++;
        return count >= Count.Value;
    }
}

public sealed class BtCndInEnemyAreaEnemiesCountMore() : HeroesInLandsCondition(Side.Enemy, Side.Enemy);
public sealed class BtCndInEnemyAreaFriendsCountMore() : HeroesInLandsCondition(Side.Enemy, Side.Friend);
public sealed class BtCndInFriendAreaEnemiesCountMore() : HeroesInLandsCondition(Side.Friend, Side.Enemy);
public sealed class BtCndInFriendAreaFriendsCountMore() : HeroesInLandsCondition(Side.Friend, Side.Friend);

/// <summary>The same for the first land of that owner in which the hero stands.</summary>
public abstract class HeroesInSameLandCondition(Side owner, Side team) : BtCndHasAiParamLink
{
    public SharedInt Count = null!;

    protected override bool Holds()
    {
        // The first match decides: with 2 heroes there and a Count of 3 the answer is no, even if
        // a later land around the hero holds 3. If the hero is in no such land, it is no even for
        // a Count of 0.
        foreach (KyStageLand land in Around.LandsOf(_groupId.On(owner)))
            if (land.IsIn(_hero)) return CountIn(land) >= Count.Value;
        return false;
    }

    private int CountIn(KyStageLand land)
    {
        int count = 0;
        foreach (KyBattlePlayer player in Around.Living(_groupId.On(team)))
            if (land.IsIn(player.m_heroLink)) count++;
        return count;
    }
}

public sealed class BtCndInSameEnemyAreaEnemiesCountMore() : HeroesInSameLandCondition(Side.Enemy, Side.Enemy);
public sealed class BtCndInSameEnemyAreaFriendsCountMore() : HeroesInSameLandCondition(Side.Enemy, Side.Friend);
public sealed class BtCndInSameFriendAreaEnemiesCountMore() : HeroesInSameLandCondition(Side.Friend, Side.Enemy);
public sealed class BtCndInSameFriendAreaFriendsCountMore() : HeroesInSameLandCondition(Side.Friend, Side.Friend);

/// <summary>Whether a land of a side is within walking range.</summary>
public abstract class LandInRangeCondition(Side owner, bool expected) : RangeCondition
{
    /// <summary>
    /// With expected false, an empty list gives yes, since 0 &gt; 0 is false and so equals
    /// expected.
    /// </summary>
    protected override bool Holds() => (Around.LandsNear(_hero, Range.Value, _groupId.On(owner)).Count > 0) == expected;
}

public sealed class BtCndInRangeBaseFree() : LandInRangeCondition(Side.Free, true);
public sealed class BtCndNotInRangeBaseEnemy() : LandInRangeCondition(Side.Enemy, false);
public sealed class BtCndNotInRangeBaseFree() : LandInRangeCondition(Side.Free, false);
public sealed class BtCndNotInRangeBaseFriend() : LandInRangeCondition(Side.Friend, false);

/// <summary>
/// Not the plain opposite of BtCndNotInRangeBaseEnemy: that one goes by the hero's own group, this
/// one by GroupId, and without a valid hero both answer no.
/// </summary>
public sealed class BtCndInRangeBaseEnemy : GroupRangeCondition
{
    protected override bool Holds() => Around.LandsNear(_hero, Range.Value, Enemies).Count > 0;
}

public sealed class BtCndInRangeBaseFriend : GroupRangeCondition
{
    protected override bool Holds() => Around.LandsNear(_hero, Range.Value, Friends).Count > 0;
}

public sealed class BtCndInRangeBaseFriendCapturing : GroupRangeCondition
{
    /// <summary>
    /// One capturing land among those near is enough; with none near, the empty list gives no.
    /// </summary>
    protected override bool Holds() => Around.LandsNear(_hero, Range.Value, Friends).Exists(static land => land.m_isCapturingLand);
}

public sealed class BtCndInRangeBaseFriendGuarding : GroupRangeCondition
{
    protected override bool Holds() => Around.LandsNear(_hero, Range.Value, Friends).Exists(static land => land.IsGuardingArea);
}
