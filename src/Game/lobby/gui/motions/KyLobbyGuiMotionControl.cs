namespace Vandrix;

/// <summary>Lets the player's own hero taunt, or show one of its moves. Its buttons are off as long as the hero is busy.</summary>
public sealed class KyLobbyGuiMotionControl : Component
{
    /// <summary>Heroes of this kind can always begin a motion.</summary>
    private const int AlwaysReadyType = (int)MASTER_HERO_ID.HERO_DEFENDER;

    /// <summary>In seconds. What cannot be told from rest until then, such as a pod's new work, counts as begun.</summary>
    private const float LongestStart = 0.5f;

    public List<Button> m_btnMotionList = [];

    private readonly List<EAttributeType> m_skillAttributes = [EAttributeType.Fire, EAttributeType.Water, EAttributeType.Tree];

    /// <summary>A motion of this panel has not ended yet.</summary>
    private bool m_isPlayMotion;
    private bool m_hasBegun;
    private float m_waited;
    private ELobbyMotion m_motion;

    private static KyLobbyHeroControl? Owner => KyLobbyMain.IsValid ? KyLobbyMain.Instance.OwnerHero : null;

    public void PlayMotion(ELobbyMotion aMotionType)
    {
        KyLobbyHeroControl? owner = Owner;
        if (owner == null || m_isPlayMotion || IsForbidden(owner)) return;
        m_isPlayMotion = true;
        m_hasBegun = false;
        m_waited = 0;
        m_motion = aMotionType;
        owner.PlayLobbyMotion(aMotionType, m_skillAttributes.Random());
        EnableButtons(false);
    }

    protected override void StartStep() => EnableButtons(true);

    protected override void DisablingStep() => m_isPlayMotion = false;

    protected override void AfterFrameStep()
    {
        KyLobbyHeroControl? owner = Owner;
        if (owner == null) return;
        if (m_isPlayMotion) FollowMotion(owner);
        if (IsForbidden(owner)) EnableButtons(false);
        else if (!m_isPlayMotion) EnableButtons(true);
    }

    private static bool IsForbidden(KyLobbyHeroControl owner)
    {
        KyBattleHero hero = owner.Hero;
        return owner.HeroReal.HeroRecordLink.hero_type != AlwaysReadyType
            && (hero.IsHeroAction() || hero.IsHeroActionAfter() || hero.IsHeroActionAfterEnd() || hero.IsDashSkillJumping());
    }

    /// <summary>The taunt of one hero is its pod's, unless it is about to blow itself up.</summary>
    private static bool IsIdle(KyLobbyHeroControl owner, ELobbyMotion motion) =>
        motion == ELobbyMotion.Taunt && owner.PdControl != null
        && !owner.Hero.IsName(KyBattleHeroBase.SelfDestructHash)
            ? owner.PdControl.IsIdle()
            : owner.Hero.IsIdle();

    /// <summary>It is over when the hero is idle again, after it has not been.</summary>
    private void FollowMotion(KyLobbyHeroControl owner)
    {
        bool isIdle = IsIdle(owner, m_motion);
        m_waited += Time.Delta;
        if (!m_hasBegun) m_hasBegun = !isIdle || m_waited > LongestStart;
        else if (isIdle) m_isPlayMotion = false;
    }

    private void EnableButtons(bool isOn)
    {
        foreach (Button button in m_btnMotionList)
            if (button.Interactable != isOn) button.Interactable = isOn;
    }
}
