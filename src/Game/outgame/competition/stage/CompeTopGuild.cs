/*
 * Hands both guilds' emblem data to the icons once in Init, and UpdateView shows them only during
 * the battle and the aggregation of a guild battle.
 */
using common;
using Main.Community.UserGuild;

namespace Main.Competition;

/// <summary>The emblems of the two guilds whose members meet in a competition.</summary>
public sealed class CompeTopGuild : Component
{
    public GuildMiniIconComponent m_blueTeamGuildIcon = null!, m_redTeamGuildIcon = null!;

    public void Init(CompeTopState aState)
    {
        // Both guilds are taken as present once IsGuildBattle holds, so nothing may be read before
        // this test.
        if (!aState.IsGuildBattle()) return;
        Show(m_blueTeamGuildIcon, aState.BlueTeamGuild!);
        Show(m_redTeamGuildIcon, aState.RedTeamGuild!);
    }

    public void UpdateView(CompeTopState aState) => SceneObject.SetActive(
        aState.IsGuildBattle() && aState.RoomInfo?.competitionState is CompetitionState.STATE_BATTLE or CompetitionState.STATE_AGGREGATE);

    internal static void Show(GuildMiniIconComponent icon, CompeGuildInfo guild) =>
        icon.SetData(new GuildMiniIconItem(guild.iconId, guild.shortName, true, guild.rankGrade));
}
