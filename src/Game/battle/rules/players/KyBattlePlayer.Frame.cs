/*
 * Update drives the frame: the cards cool down even without a hero, all else waits until hero and
 * control are linked. The lands the hero stands on serve both the stay times and the gauge. Gains
 * by time, by fixed amount and by percent all end in AddToGauge. Whatever wants to fill the gauge
 * from outside has to set m_externalSkillGuageIncreasingRatio anew for each Update, which uses it
 * up.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What goes on by itself: cool-downs, the gauge, the aura and the face.
public partial class KyBattlePlayer
{
    private bool m_hasBattleFace, m_hasEndedBattle, m_isFaceConnected;
    private float m_maxHpRatio = 1;

    /// <summary>Off, nothing fills the gauge by itself.</summary>
    public bool IsEnableSpecial { get; set; } = true;

    public bool CanAddSkillGauge() => IsEnableSpecial && !(m_heroLink != null && m_heroLink.IsSpecialAttaking());
    public bool IsSkillGagueMax() => m_battlePlayerSkillGauge.GetFillRatio() >= 1;

    /// <summary>Fills the gauge as so many seconds at that rate do.</summary>
    public void AddSkillGauge(float deltaTime, float ratio, bool ignoreMedal)
    {
        float secondsToFill = m_battleHeroReal.TotalSkillPower;
        // With 50 seconds to fill, a frame of 0.1 seconds at rate 1 adds 0.2 percent of MaxValue,
        // before the hero's own ratio.
        if (secondsToFill > 0) AddToGauge(KyBattlePlayerSkillGauge.MaxValue / secondsToFill * deltaTime * ratio, ignoreMedal);
    }

    /// <summary>A rule that makes the gauge fill faster makes this amount larger too.</summary>
    public void AddSkillGaugeFixed(float amount, float ratio, bool ignoreMedal)
    {
        float secondsToFill = m_battleHeroReal.TotalSkillPower;
        // If ParamSkillPower is 60 and the total has fallen to 30, the amount doubles; a total of
        // 0 leaves it as it is.
        AddToGauge(amount * ratio * (secondsToFill > 0 ? m_battleHeroReal.ParamSkillPower / secondsToFill : 1), ignoreMedal);
    }

    public void AddSkillGaugePercent(float percent) => AddSkillGaugeFixed(percent * KyBattlePlayerSkillGauge.MaxValue / 100, 1, false);

    /// <summary>Once a frame.</summary>
    public virtual void Update()
    {
        float seconds = KyGameTimer.Game.deltaTime;
        m_cardDeckLink?.Update(seconds);
        if (!IsHeroControllerLinked()) return;

        List<KyStageLand> lands = KyBattleController.GetEnteredBattleObjectArea(m_heroLink);
        if (KyBattleController.IsGameRunning)
            m_battlePlayerScore.AddStayTime(lands.Count > 0 ? seconds : 0, m_heroLink.IsHide() ? seconds : 0);
        UpdateGauge(lands, seconds);
        // m_maxHpRatio holds the ratio last applied, so the maximum is worked out here only when
        // the debuff comes, changes or ends.
        if ((m_heroLink.GetEnabledBuffDebuff(SKILL_DOWN_MAX_HP)?.param ?? 1) != m_maxHpRatio) UpdateMaxHp();
        UpdateAura();
        UpdateFace();
        // Noted last, so the first frame after the end still passes through UpdateAura once to put
        // the aura out; later frames skip it.
        m_hasEndedBattle = KyBattleController.IsGameEnded;
    }

    /// <summary>
    /// Losses are not scaled: at a ratio of 1.5 a gain of 10 becomes 15, while a loss of 10 stays
    /// 10.
    /// </summary>
    private void AddToGauge(float amount, bool ignoreMedal) =>
        m_battlePlayerSkillGauge.AddGauge(ignoreMedal || amount < 0 ? amount : amount * m_battleHeroReal.TotalHeroSkillGaugeRatio);

    /// <summary>Of all that fills the gauge only the fastest counts.</summary>
    private void UpdateGauge(List<KyStageLand> lands, float seconds)
    {
        float rate = m_externalSkillGuageIncreasingRatio;
        m_externalSkillGuageIncreasingRatio = 0;
        if (!IsDead() && KyBattleController.IsGameRunning)
        {
            foreach (KyStageLand land in lands)
                if (land.CanAddSkillGauge(m_groupId)) rate = MathF.Max(rate, GetGaugeRate(land));
        }
        if (rate > 0 && CanAddSkillGauge()) AddSkillGauge(seconds, rate, false);
    }

    private float GetGaugeRate(KyStageLand land)
    {
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_ADD_SKILLGAUGE_RATIO) is not { } rates) return 0;
        if (land.IsAreaSizeMax || land.IsAreaSizeSpreadLock) return rates.param2;
        // Short of full size or a spread lock, the rate follows capture and expansion: 1 * 0.5 *
        // 0.6 gives 0.3.
        return rates.param1 * KyBattleController.GetLandCaptureRatio() * land.GetExpansionRatio();
    }

    private void UpdateAura()
    {
        KyBattleFxHeroExecSkillAura? aura = m_battlePlayerEffectHolder.m_battleFxHeroExecSkillAura;
        if (aura == null || m_hasEndedBattle) return;
        if (IsSkillGagueMax() && !KyBattleController.IsGameEnded) aura.StartAura(false);
        else aura.EndAura(false);
    }

    private void UpdateFace()
    {
        if (m_heroFaceTextureController == null || !m_heroLink.IsReady()) return;
        if (!m_isFaceConnected) m_heroLink.HeroAnimation.SetFacialReciver(m_heroFaceTextureController);
        m_isFaceConnected = true;
        // m_hasBattleFace makes each switch of the face happen once, not every frame.
        if (!m_hasBattleFace && KyBattleController.IsGameRunning)
        {
            m_hasBattleFace = true;
            m_heroFaceTextureController.EnableBattle();
        }
        else if (m_hasBattleFace && KyBattleController.IsGameEnded)
        {
            m_hasBattleFace = false;
            m_heroFaceTextureController.EnableNormal();
        }
    }
}
