/*
 * Leads a hero and its companions through the entrance, the win and the loss.
 * UpdateOtherWinAnimationFlagOnGameResult has to run before GameWin, which reads the flag for the
 * hero and its companions. GameWin starts the win, and ActionGameWin then moves the hero to its
 * result point once.
 */
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// The entrance, the win and the loss, of the hero and of its companions.
public partial class KyBattleHeroControl
{
    /// <summary>
    /// Looked up at each use, and null for a hero without this action.
    /// </summary>
    internal KyHeroActionEagle? Eagle => FindHeroAction<KyHeroActionEagleControl>()?.Eagle;

    /// <summary>
    /// A null list gives an empty span, so the loops need no check. The span looks into the list's
    /// own storage, so trunks must not be added or removed while it is in use.
    /// </summary>
    private ReadOnlySpan<KyHeroActionTrunk> Trunks =>
        System.Runtime.InteropServices.CollectionsMarshal.AsSpan(FindHeroAction<KyHeroActionTrunkControl>()?.Trunks);

    public void GameStartEvent(bool isFront)
    {
        m_hero.GameStartEvent(isFront);
        if (Is(BN00) && HeroSubstituteControl != null) HeroSubstituteControl.GameStart(isFront);
        if (Eagle != null) Eagle.AnimationGameStart(isFront);
        if (VarideControl != null) VarideControl.GameStart(isFront);
        foreach (KyHeroActionTrunk trunk in Trunks) trunk.GameStart(isFront);
    }

    public void UpdateOtherWinAnimationFlagOnGameResult(int rank)
    {
        // First place without a single death.
        if (Is(BG00)) otherWinAnimation = rank == 1 && m_battlePlayer.GetDeathCount() == 0;
        // First place with an RB00 in another group; one in the own group does not count.
        if (Is(BD00)) otherWinAnimation = rank == 1 && KyBattleController.GetAllPlayer().Exists(IsOldRival);

        bool IsOldRival(KyBattleHeroControl other) => other.Is(RB00) && other.Hero.GroupId != m_hero.GroupId;
    }

    public void GameWin(int rank)
    {
        // A hero that is dead when the match ends must be alive again for its win.
        SetDeadState(false);
        m_hero.ChangeModelLayer(LAYER_ID_DEFAULT);
        m_disabeleColliderReason.Reset();
        m_hero.ResetDamage();
        m_hero.GameWin(rank, otherWinAnimation);
        m_winGameRank = rank;
        // Lets ActionGameWin place the hero once more for this result.
        m_isResetResultPosition = false;
        if (Is(DB00) && (rank != 1 || !otherWinAnimation)) ShrinkForWin(rank);
        WinWithCompanions(rank);
        if (Is(BD00) && otherWinAnimation) Gaze.EnableIK(false);
    }

    public void GameLose()
    {
        SceneObject.SetActive(false);
        // Companions have scene objects of their own, so hiding the hero does not hide them.
        if (Eagle != null) Eagle.SceneObject.SetActive(false);
        if (VarideControl != null) VarideControl.m_heroVaride.SceneObject.SetActive(false);
        foreach (KyHeroActionTrunk trunk in Trunks) trunk.SceneObject.SetActive(false);
        FindHeroAction<KyHeroActionFunnelControl>()?.ForceHide();
    }

    private void ShrinkForWin(int rank)
    {
        if (rank == 1 && m_battlePlayer.m_heroFaceTextureController is var face && face != null) face.EnableHighResolution();
        if (SceneObject.TryGetComponent(out KyBattleSkillHeroScaleing? scaling)) scaling.ResetScale();
    }

    private void WinWithCompanions(int rank)
    {
        if (Eagle != null) Eagle.AnimationGameWin(rank);
        if (Is(BG00) && GbControl != null) GbControl.GameWin(rank, otherWinAnimation);
        if (VarideControl != null) VarideControl.GameWin(rank);
        foreach (KyHeroActionTrunk trunk in Trunks) trunk.GameWin(rank);
        FindHeroAction<KyHeroActionFunnelControl>()?.ForceHide();
    }

    private void ActionGameWin(float dt)
    {
        if (m_hero.TrigChangeStateTag()) ResetStateFlag();
        // The steps below run once per win. The mark is set even when there is no result point, so
        // the hero then stays where it is and the search is not repeated.
        if (m_isResetResultPosition) return;
        Transform? point = KyBattleController.GetResultPoint(m_hero.GroupId, m_winGameRank);
        if (point != null)
        {
            Warp(point.Position, point.Rotation, updateTargetPosition: true);
            SetTarget(point.Position, null, aIsDush: false, aSyncDash: true);
        }
        if (Is(LA00) && m_winGameRank == 1 && CreateLayerStand() is var stand && stand != null) stand.Win1Effect();
        m_isResetResultPosition = true;
        IgnorePositionSync = true;
    }
}
