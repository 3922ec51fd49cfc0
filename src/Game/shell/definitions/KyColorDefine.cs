/*
 * Answers which colour a battle screen should use, through static methods that read the sets held
 * by the singleton. Each path asks IsValid before it touches Instance, so a call without the
 * component gets black instead of failing. Overloads that take a number or a protocol value cast
 * it and pass it on to the one that chooses. Team colours all go through _getTeamSideColor, which
 * also darkens them.
 */
namespace Vandrix;

/// <summary>The colours that battle screens share. Without the component in the scene they are all black.</summary>
public sealed partial class KyColorDefine : Singleton<KyColorDefine>
{
    /// <summary>
    /// The last number is the alpha: black at half opacity.
    /// </summary>
    public static readonly Color C_00_00_00_05 = new(0, 0, 0, 0.5f);

    [TemplateField] private CardColor m_CardColor = new();
    [TemplateField] private TeamColor m_TeamColor = new();
    [TemplateField] private TeamUINameColor m_TeamUINameColor = new();
    [TemplateField] private TargetUIColor m_TargetUIColor = new();
    [TemplateField] private TimeRewardIconColor m_TimeRewardIconColor = new();
    [TemplateField] private TimeRewardFontColor m_TimeRewardFontColor = new();
    [TemplateField] private ChatMessageColor m_ChatMessageColor = new();
    [TemplateField] private ChatMessageOutlineColor m_ChatMessageOutlineColor = new();

    /// <summary>
    /// Arms are tried in order, so the guard has to stay first: the arms below it read Instance.
    /// None, and a number that is no element, give black.
    /// </summary>
    public static Color GetColorAttribute(EAttributeType attribute) => attribute switch
    {
        _ when !IsValid => Color.Black,
        EAttributeType.Fire => Instance.m_CardColor.fire,
        EAttributeType.Water => Instance.m_CardColor.water,
        EAttributeType.Tree => Instance.m_CardColor.tree,
        _ => Color.Black,
    };

    /// <summary>
    /// The cast holds only while both enums keep the same numbers: 10 fire, 20 water, 30 tree.
    /// </summary>
    public static Color GetColorAttribute(structure.AttributeType attribute) => GetColorAttribute((EAttributeType)attribute);

    /// <summary>
    /// Font and icon ask for the same colour at full strength, so a change to TeamColor shows in
    /// both.
    /// </summary>
    public static Color GetTeamSideColorFont(ETeamSide side) => _getTeamSideColor((int)side, 1);
    public static Color GetTeamSideColorIcon(ETeamSide side) => _getTeamSideColor((int)side, 1);
    public static Color GetTeamSideColorIcon(EGroupId group) => _getTeamSideColor((int)group, 1);
    /// <summary>
    /// The factor 0.5 halves the channels: the default enemy colour (206, 54, 226) becomes (103,
    /// 27, 113), still opaque.
    /// </summary>
    public static Color GetTeamSideColorHalfFont(ETeamSide side) => _getTeamSideColor((int)side, 0.5f);
    public static Color GetTeamSideColorHalfIconIcon(ETeamSide side) => _getTeamSideColor((int)side, 0.5f);
    public static Color GetTeamSideColorHalfIconIcon(EGroupId group) => _getTeamSideColor((int)group, 0.5f);

    /// <summary>The colour of the other side.</summary>
    public static Color GetTeamSideColorFriendOrEnemyInverse(int aGroupId, int aGroupIdOwn) =>
        GetTeamSideColorFont((EGroupId)aGroupId switch
        {
            EGroupId.Blue => ETeamSide.Enemy,
            EGroupId.Free => ETeamSide.Free,
            _ => ETeamSide.Friend,
        });

    /// <summary>Of the plate behind a player's name.</summary>
    public static Color GetTeamUINameColor(EGroupId groupId) => groupId switch
    {
        _ when !IsValid => Color.Black,
        EGroupId.Blue => Instance.m_TeamUINameColor.team1,
        EGroupId.Red => Instance.m_TeamUINameColor.team2,
        EGroupId.Free => Instance.m_TeamUINameColor.free,
        _ => Color.Black,
    };

    public static Color GetTeamUINameColor(int groupId) => GetTeamUINameColor((EGroupId)groupId);

    public static Color GetTargetUINormalColor() => IsValid ? Instance.m_TargetUIColor.normal : Color.Black;

    /// <summary>Of the mark on a target within reach.</summary>
    public static Color GetTargetUIEngageColor() => IsValid ? Instance.m_TargetUIColor.engage : Color.Black;

    /// <param name="type">2 silver, 3 gold, 4 platinum, 5 and 6 the special ones</param>
    public static Color GetTimeRewardIconColor(int type) => IsValid ? Instance.m_TimeRewardIconColor.Get(type) : Color.Black;
    /// <summary>
    /// The protocol's numbers are one lower than those the sets go by: its 1 becomes 2, silver, and
    /// its 0 becomes 1, which falls to normal.
    /// </summary>
    public static Color GetTimeRewardIconColor(structure.TimeReward.Type type) => GetTimeRewardIconColor((int)type + 1);

    /// <inheritdoc cref="GetTimeRewardIconColor(int)"/>
    public static Color GetTimeRewardFontColor(int type) => IsValid ? Instance.m_TimeRewardFontColor.Get(type) : Color.Black;
    /// <summary>
    /// The same shift as for the icon, so that both show the same grade of reward.
    /// </summary>
    public static Color GetTimeRewardFontColor(structure.TimeReward.Type type) => GetTimeRewardFontColor((int)type + 1);

    /// <param name="random0_1">the lot for mixed colours: the same for a remark and its outline</param>
    public static Color GetChatMessageColor(EChatColor chatColor, float random0_1) =>
        IsValid ? Instance.m_ChatMessageColor.Get(chatColor, random0_1) : Color.Black;

    /// <inheritdoc cref="GetChatMessageColor"/>
    public static Color GetChatMessageOutlineColor(EChatColor chatColor, float random0_1) =>
        IsValid ? Instance.m_ChatMessageOutlineColor.Get(chatColor, random0_1) : Color.Black;

    /// <summary>Groups and sides have the same numbers.</summary>
    private static Color _getTeamSideColor(int side, float factor)
    {
        // The guard comes first here too. A group reaches this as its bare number, and one that
        // matches no side gives black.
        Color color = (ETeamSide)side switch
        {
            _ when !IsValid => Color.Black,
            ETeamSide.Friend => Instance.m_TeamColor.friend,
            ETeamSide.Enemy => Instance.m_TeamColor.enemy,
            ETeamSide.Free => Instance.m_TeamColor.free,
            _ => Color.Black,
        };
        // Alpha is put back to 1 after the multiplication, so a half colour is darker and not
        // see-through. An alpha set in TeamColor therefore has no effect.
        return (color * factor) with { A = 1 };
    }
}
