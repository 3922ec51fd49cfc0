using System.Collections;

namespace Vandrix;

/// <summary>A shot that grows while it is held. It flies straight ahead to its end or to a wall, lingers there, and fades.</summary>
public sealed class KyHeroActionTwoLevelShot(KySkillParamGrowth growth) : KyHeroAction, IEffectAdjustingAction
{
    private const float ShotHeight = 0.85f, LoopSoundRate = 0.5f;
    /// <summary>A shot that is stopped at once is still seen for so many seconds.</summary>
    private const float ShortestShow = 0.5f;

    private readonly KySkillParamGrowth skillParamGrowth = growth;
    /// <summary>Seconds of holding for the smallest shot, and for the largest.</summary>
    private readonly float chargeTime = growth.Skill01Param01, maxChargeTime = growth.Skill01Param02;
    private readonly float shotDistance = growth.Skill01Param03, shotSpeed = growth.Skill01Param04;
    private readonly float defaultColliderRadius = growth.Skill02Param01, maxEffectScale = growth.Skill02Param02;
    private readonly float lifeTimeAfterWallContact = growth.Skill03Param01;

    private float currentChargeTime;
    /// <summary>The charge as others see it, and as its player does.</summary>
    private SceneObject? chargeEffect, chargeOwnEffect;
    private bool isPlayingMaxChargeSE;
    private int maxChargeSEId;
    /// <summary>A copy's button may come up after its owner's release, which has fixed the charge.</summary>
    private bool m_isReleased;

    public MASTER_CARD_ID ActionCode => MASTER_CARD_ID.AS_TWO_LEVEL_CHARGE_SHOT;

    private float Scale => float.Lerp(1, maxEffectScale, getCurrentChargeRate());

    public float getCurrentChargeRate()
    {
        if (currentChargeTime < chargeTime) return 0;
        return currentChargeTime >= maxChargeTime ? 1 : (currentChargeTime - chargeTime) / (maxChargeTime - chargeTime);
    }

    public void AdjustEffect(SceneObject go)
    {
        go.Transform.LocalScale = new Vector3(Scale);
        var bullet = go.GetOrAddComponent<KyBattleSkillBullet>();
        if (!go.TryGetComponent(out KyBattleFxInOutEffect? effect) || !go.TryGetComponent(out KyBattleFxMoveToTarget? mover)) return;
        if (!go.TryGetComponentInChildren(out KyBattleSkillWallContactChecker? checker)) return;
        if (!go.TryGetComponentInChildren(out KyBattleSkillBulletSubCollider? below)) return;

        bullet.Setup(heroControl, skillParamGrowth, null, 0, getCurrentChargeRate());
        below.Setup(bullet, heroControl, skillParamGrowth);
        float way = shotDistance - Scale * defaultColliderRadius;
        mover.Speed = shotSpeed;
        mover.SetTarget(Position + Hero.Transform.Forward * way + Vector3.UnitY * ShotHeight);

        var shot = new Shot(heroControl, effect, bullet, mover, lifeTimeAfterWallContact);
        mover.SetArriveCallback(shot.Stop);
        checker.Setup(skillParamGrowth, Hero, shot.StopAtWall);
        bullet.StartRoutine(shot.countFlyTimer());
    }

    protected override void StartInternal()
    {
        currentChargeTime = 0;
        m_isReleased = false;
        InitEffect();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        if (m_isReleased) return;

        currentChargeTime += elapsedTime;
        bool isCharged = currentChargeTime >= chargeTime;
        setCharegeEffectScale(isCharged ? Scale : 0);
        if (isCharged) ShowActionRangeByOverride(Growth.AreaRange, Scale * 2 * defaultColliderRadius);
        if (getCurrentChargeRate() < LoopSoundRate || isPlayingMaxChargeSE) return;

        maxChargeSEId = KyAudioManager.PlaySe3D("se_bg00_action_original04loop", Position, isLoop: true, isIgnoreLoopFadeIn: true);
        isPlayingMaxChargeSE = true;
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        CancelInternal();
        m_isReleased = true;
        if (totalElapsedTime < chargeTime) return;

        currentChargeTime = totalElapsedTime;
        RunAttack(toPosition);
    }

    protected override void CancelInternal()
    {
        HideActionRange();
        if (isPlayingMaxChargeSE) KyAudioManager.StopSeById(maxChargeSEId);
        isPlayingMaxChargeSE = false;
    }

    private void InitEffect()
    {
        if (chargeEffect != null && chargeOwnEffect != null) setCharegeEffectScale(1);
        else if (heroControl.SceneObject.TryGetComponent(out KyBattleFxUniqueHeroEffect? lasting))
        {
            chargeEffect = Array.Find(lasting.Effects, static one => one.EffectName == "fx_bg00_charge01")?.EffectObject;
            chargeOwnEffect = Array.Find(lasting.Effects, static one => one.EffectName == "fx_bg00_charge01_own")?.EffectObject;
        }
    }

    private void setCharegeEffectScale(float scale)
    {
        if (chargeEffect == null || chargeOwnEffect == null) return;
        chargeEffect.Transform.LocalScale = chargeOwnEffect.Transform.LocalScale = new Vector3(scale);
    }

    private void RunAttack(Vector3 targetPosition)
    {
        SetHeroDirection(targetPosition);
        Hero.HeroActionAfter();
        CountUse();
    }

    /// <summary>One shot on its way. It runs on its own effect, so it ends whatever becomes of its hero or of other shots.</summary>
    private sealed class Shot(
        KyBattleHeroControl owner, KyBattleFxInOutEffect effect, KyBattleSkillBullet bullet, KyBattleFxMoveToTarget mover, float lingers)
    {
        private float bulletFlyTimer;
        private bool isHABulletStop;

        private float FrameTime => owner != null ? owner.Hero.deltaTime : KyGameTimer.Game.deltaTime;

        public IEnumerator countFlyTimer()
        {
            while (!isHABulletStop)
            {
                bulletFlyTimer += FrameTime;
                yield return null;
            }
        }

        public void StopAtWall()
        {
            if (!isHABulletStop) mover.SetTarget(mover.Transform.Position);
            Stop();
        }

        public void Stop()
        {
            if (isHABulletStop) return;

            isHABulletStop = true;
            bullet.StartRoutine(afterWallContact());
        }

        private IEnumerator afterWallContact()
        {
            for (float left = lingers; left > 0 && owner != null; left -= FrameTime) yield return null;
            bullet.SetForceStopHit();

            if (bulletFlyTimer < ShortestShow) mover.SetParticlaSystemsEmission(true);
            for (float left = ShortestShow - bulletFlyTimer; left > 0 && owner != null; left -= FrameTime) yield return null;
            mover.SetParticlaSystemsEmission(false);
            effect.PlayOut(reset: true, 0, isIgnoreTimeScale: false);
        }
    }
}
