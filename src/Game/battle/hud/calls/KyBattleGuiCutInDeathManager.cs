/*
 * Passes the fallen player to _play with the Dead picture, and holds the colours that the banner
 * asks for, blue or red by the player's group. Without an instance nothing is played and the
 * colours are white.
 */
namespace Vandrix;

/// <summary>Announces that a hero is down.</summary>
public sealed class KyBattleGuiCutInDeathManager : KyBattleGuiCutInManagerBase<KyBattleGuiCutInDeathManager>
{
    public Color m_colOutlineBlue, m_colNameWindowBlue, m_colOutlineRed, m_colNameWindowRed;

    public static void Play(KyBattlePlayer? aPlayer)
    {
        if (IsValid) Instance._play(aPlayer, HeroCutInType.Dead, null);
    }

    public static Color GetColorOutline(KyBattlePlayer aPlayer) =>
        IsValid ? ColorOf(aPlayer, Instance.m_colOutlineBlue, Instance.m_colOutlineRed) : Color.White;

    public static Color GetColorNameWindow(KyBattlePlayer aPlayer) =>
        IsValid ? ColorOf(aPlayer, Instance.m_colNameWindowBlue, Instance.m_colNameWindowRed) : Color.White;
}
