using System.Collections;

namespace Vandrix;

/// <summary>Gives the hero button its player, and lets the rest of the battle work it.</summary>
public sealed class KyBattleDeckHeroManager : Singleton<KyBattleDeckHeroManager>
{
    public KyBattleGuiDeckHero m_deckHero = null!;
    private EReadyState m_readyState;
    private KyBattlePlayer? m_btlPlayerOwnerLink;

    private enum EReadyState { Setup, Ready }

    public static bool IsReady() => IsValid && Instance.m_readyState == EReadyState.Ready;
    public static bool IsResourceLoadComplate() => IsValid && Instance.m_deckHero.IsCompleteResourceLoadHero();

    public static bool SetBattlePlayer(KyBattlePlayer? aPlayer)
    {
        if (!IsValid) return false;
        Instance.m_btlPlayerOwnerLink = aPlayer;
        Instance.StartRoutine(Instance.SetUp());
        return true;
    }

    public static void UpdateFaceIcon(KyBattlePlayer? aPlayer)
    {
        if (IsValid && aPlayer is not null) Instance.m_deckHero.UpdateFaceIcon(aPlayer);
    }

    /// <summary>A special attack has begun; only the player's own moves the button.</summary>
    public static void ExecSkill(KyBattlePlayer? aPlayer)
    {
        if (IsValid && aPlayer == Instance.m_btlPlayerOwnerLink) Instance.m_deckHero.ExecSkill();
    }

    public static void CancelSpecialSkill()
    {
        if (IsValid) Instance.m_deckHero.CancelCardSkill();
    }

    public static void BlockSpecialSkill(bool aIsBlock)
    {
        if (IsValid) Instance.m_deckHero.SetIsEnableSpecialSkill(!aIsBlock);
    }

    private IEnumerator SetUp()
    {
        yield return null;
        m_deckHero.Setup(m_btlPlayerOwnerLink);
        while (!IsResourceLoadComplate() || !KyBattleDeckCardManager.IsResourceLoadComplate()) yield return null;
        m_deckHero.SetIsEnable(true);
        m_readyState = EReadyState.Ready;
    }
}
