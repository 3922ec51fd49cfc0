namespace Vandrix;

/// <summary>The ice in which a frozen hero stands.</summary>
public sealed class HeroFreeze(KyBattleHeroControl control) : HeroTopic(control)
{
    private const string ShellEffect = "freeze";

    private bool m_isTarvoFreeze;

    /// <summary>The ice is closed: the hero holds nothing.</summary>
    public bool IsFrozen { get; private set; }

    public void Watch()
    {
        IsFrozen = false;
        Hero.isFreezeReactiveProperty.Subscribe(OnFreezeChanged).BindTo(Control);
    }

    private void OnFreezeChanged(bool isFrozen)
    {
        if (Control.Custom.HeroColorChange != null) Control.Custom.HeroColorChange.SetFreezeEnabled(isFrozen, Hero.IsFreezeTimeBuff);
        if (isFrozen) Freeze();
        else if (Effect.RemoveTrackableEffect(ShellEffect)) ShowThaw();
        IsFrozen = isFrozen;
    }

    private void Freeze()
    {
        m_isTarvoFreeze = Hero.HasBuffDebuffBySkillId(MASTER_CARD_ID.SP_SKILL21);
        string shell = m_isTarvoFreeze ? "fx_ig00_ice_coffin01" : "fx_ib00_ice_coffin01";
        Effect.CreateTrackableEffect(ShellEffect, shell, Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (!m_isTarvoFreeze) KyAudioManager.PlaySe3D("se_ib00_skill_original00_freeze", Transform.Position);
        Control.CancelHeroAction();
    }

    private void ShowThaw()
    {
        bool isAlive = Hero.Hp > 0 && !Hero.IsDeadReserve();
        string pieces = m_isTarvoFreeze
            ? isAlive ? "fx_ig00_ice_break02" : "fx_ig00_ice_break01"
            : isAlive ? "fx_ib00_ice_break02" : "fx_ib00_ice_break01";
        SkillFx.At(Transform.Position, Transform.Rotation, pieces);
    }
}
