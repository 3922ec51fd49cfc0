/*
 * Turns a guild's join type and required rank into one or two labels, the rank taking the first
 * place whenever it counts.
 */
using structure;
using static structure.Guild;

namespace Main.Community.UserGuild;

/// <summary>Tells in one or two tags whom a guild takes.</summary>
public sealed class GuildConditionTag : Component
{
    public SceneObject m_goTag1 = null!, m_goTag2 = null!;
    public TextLabel m_txtTag1 = null!, m_txtTag2 = null!;

    public void SetData(Guild aGuild)
    {
        // With joinRank 5, APPROVAL shows the rank and then the approval tag, FREE shows the rank
        // alone, and STOP shows its own text only.
        bool hasRank = aGuild.joinType != JoinType.STOP && aGuild.joinRank != 0;
        m_goTag1.SetActive(true);
        m_txtTag1.Text = hasRank
            ? GuildUtility.GetJoinRankToString((BattleRank)aGuild.joinRank)
            : GuildUtility.GetJoinTypeToString(aGuild.joinType);
        m_goTag2.SetActive(hasRank && aGuild.joinType == JoinType.APPROVAL);
        m_txtTag2.Text = GuildUtility.GetJoinTypeToString(JoinType.APPROVAL);
    }
}
