using System.Runtime.InteropServices;

namespace Vandrix;

/// <summary>Those who go along with the hero, and do what it does.</summary>
public sealed class HeroCompanions(KyBattleHeroControl control) : HeroTopic(control)
{
    public KyHeroActionEagle? Eagle => Control.FindHeroAction<KyHeroActionEagleControl>()?.Eagle;

    private ReadOnlySpan<KyHeroActionTrunk> Trunks =>
        CollectionsMarshal.AsSpan(Control.FindHeroAction<KyHeroActionTrunkControl>()?.Trunks);

    private KyHeroActionFunnelControl? Funnels => Control.FindHeroAction<KyHeroActionFunnelControl>();

    public void GameStart(bool isFront)
    {
        if (Control.HeroSubstituteControl != null) Control.HeroSubstituteControl.GameStart(isFront);
        if (Eagle != null) Eagle.AnimationGameStart(isFront);
        if (Control.VarideControl != null) Control.VarideControl.GameStart(isFront);
        foreach (KyHeroActionTrunk trunk in Trunks) trunk.GameStart(isFront);
    }

    public void GameWin(int rank, bool isOther)
    {
        if (Eagle != null) Eagle.AnimationGameWin(rank);
        if (Control.GbControl != null) Control.GbControl.GameWin(rank, isOther);
        if (Control.VarideControl != null) Control.VarideControl.GameWin(rank);
        foreach (KyHeroActionTrunk trunk in Trunks) trunk.GameWin(rank);
        Funnels?.ForceHide();
    }

    public void GameLose()
    {
        if (Eagle != null) Eagle.SceneObject.SetActive(false);
        if (Control.VarideControl != null) Control.VarideControl.m_heroVaride.SceneObject.SetActive(false);
        foreach (KyHeroActionTrunk trunk in Trunks) trunk.SceneObject.SetActive(false);
        Funnels?.ForceHide();
    }

    public void SpecialAttack()
    {
        if (Control.VarideControl != null) Control.VarideControl.SpecialAttack();
        if (Control.GbControl != null) Control.GbControl.SpecialAttack();
        if (Control.ZereviControl != null) Control.ZereviControl.SpecialAttack();
    }

    public void EndSpecialAttack()
    {
        if (Control.ZereviControl != null) Control.ZereviControl.EndSpecialAttack();
    }

    public void Taunt()
    {
        if (Control.VarideControl != null) Control.VarideControl.Taunt();
    }

    public void Jump()
    {
        foreach (KyHeroActionTrunk trunk in Trunks)
            if (trunk.IsFree) trunk.Jump();
        if (Control.TigerControl != null) Control.TigerControl.Jump();
    }

    public void CancelJump()
    {
        foreach (KyHeroActionTrunk trunk in Trunks)
            if (trunk.IsFree) trunk.CancelJump();
        if (Control.TigerControl != null) Control.TigerControl.CancelJump();
    }

    public void SetAnimationUpdateAlways(bool isAlways)
    {
        if (Eagle != null) Eagle.SetAnimationUpdateAlways(isAlways);
        if (Control.VarideControl != null) Control.VarideControl.SetAnimationUpdateAlways(isAlways);
        foreach (KyHeroActionTrunk trunk in Trunks) trunk.SetAnimationUpdateAlways(isAlways);
    }

    public void SetFallsThroughFloor(bool falls)
    {
        if (Control.VarideControl != null)
            Control.VarideControl.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_FALL_DEATH_DEBUFF, falls);
    }

    /// <summary>The hero has been put to another place.</summary>
    public void Warp()
    {
        if (!Hero.IsVuvudiruStun() && Eagle != null) Eagle.WarpWith(Control);
        if (Control.VarideControl != null) Control.VarideControl.WarpBackOwnerJump(true);
    }
}
