using battle;

namespace Vandrix;

/// <summary>The small questions that the tasks of computer players ask of groups, players and objects.</summary>
internal static class AiVocabulary
{
    public static EGroupId Opposing(this EGroupId group) => KyBattleUtility.GetGroupIdInverse(group);

    public static bool IsTeam(this EGroupId group) => group is EGroupId.Blue or EGroupId.Red;

    /// <summary>The group that is on a side, seen from this one; None for any side.</summary>
    public static EGroupId On(this EGroupId own, Side side) => side switch
    {
        Side.Friend => own,
        Side.Enemy => own.Opposing(),
        Side.Free => EGroupId.Free,
        _ => EGroupId.None,
    };

    public static EGroupId Group(this SharedInt groupId) => (EGroupId)groupId.Value;

    public static bool IsOf(this KyBattleObject thing, EGroupId group) => thing.GroupId == (int)group;

    public static bool IsOf(this KyBattlePlayer player, EGroupId group) => player.m_groupId == (int)group;

    public static bool IsAlive(this KyBattlePlayer player) => player.IsHeroControllerLinked() && player.m_heroLink.Hp > 0;

    public static bool Plays(this KyBattlePlayer player, KyBattleObject thing) => player.m_heroLink == thing;

    public static Vector3 Position(this KyBattlePlayer player) => player.m_heroLink.Transform.Position;

    /// <summary>What the player's hero goes for.</summary>
    public static KyBattleObject? Target(this KyBattlePlayer? player) =>
        player != null && player.IsHeroControllerLinked() ? player.m_heroControlLink.TargetObj : null;

    /// <summary>Whose hero it is; none for a land, which may have the id of a player.</summary>
    public static KyBattlePlayer? Player(this KyBattleObject? thing) => thing == null ? null : thing.HeroPlayer;

    /// <param name="group">None: of any group</param>
    public static bool IsHero(this KyBattleObject? thing, EGroupId group = EGroupId.None) =>
        KyBattleUtility.CheckTarget(thing, TARGET_TYPE.PLAYER, group, false) != null;

    /// <param name="group">None: of any group</param>
    public static bool IsLand(this KyBattleObject? thing, EGroupId group = EGroupId.None) =>
        KyBattleUtility.CheckTarget(thing, TARGET_TYPE.LAND, group, false) != null;

    public static bool StandsInLandOf(this KyBattleObject thing, EGroupId owner) => KyBattleUtility.IsInArea(thing, owner, false);

    public static float LifePercent(this KyBattleObject thing) => (float)thing.Hp / thing.MaxHp * 100;

    public static float GroundDistanceTo(this KyBattleObject thing, KyBattleObject other) =>
        ((other.Transform.Position - thing.Transform.Position) with { Y = 0 }).Length();
}
