/*
 * Binds one list entry to a team-mate and keeps its gauge and marks up to date. SetPlayer fills
 * the entry and subscribes to the hero's buff events, FrameStep reads the hit points and runs down
 * the heal mark, and NotifyHeal starts that mark from outside. ResetPlayer ends the subscriptions
 * and clears the link, which leaves FrameStep idle; it runs before each new binding and on
 * destruction.
 */
namespace Vandrix;

/// <summary>One team-mate: face and life, with marks for buffs, debuffs, heals and death.</summary>
public sealed class KyBattleGuiAllyHeroHp : Component
{
    public Image m_imgHeroIcon = null!, m_imgGauge = null!;
    public TextLabel m_txtName = null!;
    public float m_dispHealEffectTime = 1;
    public SceneObject m_goBuffEffect = null!, m_goDebuffEffect = null!, m_goHealEffect = null!;
    public SceneObject m_goDeadIcon = null!, m_goDeadGauge = null!;

    /// <summary>
    /// Owned by this entry and disposed in ResetPlayer; a subscription left over would show a
    /// former player's buffs on the new one.
    /// </summary>
    private readonly List<IDisposable> m_playerBuffDebuffObservables = [];
    private KyBattlePlayer? m_battlePlayerLink;
    private Tweener[] m_twBuffEffects = [], m_twDebuffEffects = [];

    /// <summary>Seconds for which the heal mark stays.</summary>
    private float m_healTimeLeft;

    public KyBattlePlayer? BattlePlayerLink => m_battlePlayerLink;

    public void SetPlayer(KyBattlePlayer? aPlayer)
    {
        ResetPlayer();
        m_battlePlayerLink = aPlayer;
        if (aPlayer is null)
        {
            m_imgHeroIcon.Sprite = null;
            m_imgGauge.FillAmount = 0;
            SceneObject.SetActive(false);
            return;
        }
        m_txtName.Text = aPlayer.GetName();
        m_imgGauge.FillAmount = aPlayer.m_heroLink.GetRatioHp();
        m_imgGauge.Color = KyBattleUtility.GetTeamColor(aPlayer.m_groupId);
        // Starts with the hero's first form; UpdateIcon later asks for the picture that goes with
        // the player's id.
        KyBattleGuiResourceHolder.GetHeroDeckIcon(HeroFaces.NameOf(aPlayer, isFirstForm: true), m_imgHeroIcon.Show);
        foreach (SceneObject mark in new[] { m_goBuffEffect, m_goDebuffEffect, m_goHealEffect, m_goDeadIcon, m_goDeadGauge })
            mark.SetActive(false);

        // A buff may opt out of the mark when it is added, but the subscription for enabled buffs
        // below has no such test. Both still pass the filter by potency type.
        m_playerBuffDebuffObservables.Add(aPlayer.m_heroLink.onBuffDebuffAddedSubject.Subscribe(buff =>
        {
            if (!buff.IsSkipGuiAllyHeroHpBuffDebuffEffectOnAdd()) ShowBuffDebuffEffect(buff);
        }));
        m_playerBuffDebuffObservables.Add(aPlayer.m_heroLink.onBuffDebuffEnabledSubject.Subscribe(ShowBuffDebuffEffect));
    }

    public void ResetPlayer()
    {
        m_healTimeLeft = 0;
        foreach (IDisposable subscription in m_playerBuffDebuffObservables) subscription.Dispose();
        m_playerBuffDebuffObservables.Clear();
        m_battlePlayerLink = null;
    }

    public void UpdateIcon(KyBattlePlayer aPlayer) =>
        KyBattleGuiResourceHolder.GetHeroDeckIcon(HeroFaces.NameOf(aPlayer), m_imgHeroIcon.Show);

    public void NotifyHeal(KyBattlePlayer? aPlayer)
    {
        // Callers may offer any player's heal, and only the bound one counts. A second heal starts
        // the full time again instead of adding to it.
        if (aPlayer is null || aPlayer != m_battlePlayerLink) return;
        m_healTimeLeft = m_dispHealEffectTime;
        m_goHealEffect.SetActive(true);
    }

    /// <summary>Only changes of attack, defence and speed are marked.</summary>
    public void ShowBuffDebuffEffect(KyBattleObjectBuffDebuff aBuff)
    {
        if (aBuff.PotencyType is not (EBuffDebuffPotencyType.Attack or EBuffDebuffPotencyType.Defence or EBuffDebuffPotencyType.Speed))
            return;
        if (aBuff.BuffOrDebuff == EBuffOrDebuff.Debuff) ShowDebuffEffect();
        if (aBuff.BuffOrDebuff == EBuffOrDebuff.Buff) ShowBuffEffect();
    }

    public void ShowBuffEffect() => ShowMark(m_goBuffEffect, m_twBuffEffects);
    public void ShowDebuffEffect() => ShowMark(m_goDebuffEffect, m_twDebuffEffects);

    protected override void StartStep()
    {
        // Inactive children are included because SetPlayer may already have switched the marks
        // off. Until this has run the arrays are empty, and a mark appears without its tweens.
        m_twBuffEffects = m_goBuffEffect.GetComponentsInChildren<Tweener>(includeInactive: true);
        m_twDebuffEffects = m_goDebuffEffect.GetComponentsInChildren<Tweener>(includeInactive: true);
        // SetPlayer may have run before this step, in which case the entry has to stay visible.
        if (m_battlePlayerLink is null) SceneObject.SetActive(false);
    }

    protected override void FrameStep()
    {
        if (m_battlePlayerLink is null || m_battlePlayerLink.m_heroLink == null) return;
        m_imgGauge.FillAmount = m_battlePlayerLink.m_heroLink.GetRatioHp();
        bool isDead = m_battlePlayerLink.m_heroLink.Hp < 1;
        // The dead icon's own state serves as memory, so both marks are switched together and only
        // when life or death changes.
        if (m_goDeadIcon.ActiveSelf != isDead)
        {
            m_goDeadIcon.SetActive(isDead);
            m_goDeadGauge.SetActive(isDead);
        }
        if (m_healTimeLeft <= 0) return;
        m_healTimeLeft -= Time.Delta;
        // Reached only in the step that uses up the time, since later frames leave above. With 1
        // second and frames of 0.25, the mark goes off in the fourth.
        if (m_healTimeLeft <= 0) m_goHealEffect.SetActive(false);
    }

    protected override void DestructionStep() => ResetPlayer();

    private static void ShowMark(SceneObject mark, Tweener[] tweens)
    {
        mark.SetActive(true);
        KyGameUtility.PlayTweenListBegining(tweens, true);
    }
}
