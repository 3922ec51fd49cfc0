/*
 * Works on the heroes whom the base class keeps in Wrappers, at a fixed beat. A subclass calls
 * Initialize once with its hero and interval, and supplies WorkOn, which builds an attack and
 * passes it to Send. Each frame Beat gathers time and calls WorkOn for each wrapper when an
 * interval is full. IsValidTarget settles who may count, by state, side and height.
 */
namespace Vandrix;

/// <summary>The heroes inside an aura, and the beat at which it works on them.</summary>
public abstract class AuraField : KyBattleSkillFieldBase<KyBattleHeroControl, bool>
{
    protected KyBattleHeroControl heroControl = null!;

    private float upperYOffset = 3, lowerYOffset = -2, interval, elapsedTime;
    private MASTER_CARD_ID m_target;

    /// <summary>That of its hero: it reaches one and a half of it up, and one down.</summary>
    public float Height
    {
        set
        {
            upperYOffset = 1.5f * value;
            lowerYOffset = -value;
        }
    }

    protected virtual bool SparesTheInvincible => false;

    /// <param name="skillRecord">tells whom it reaches; without one the row of its hero's special does</param>
    protected void Initialize(KyBattleHeroControl owner, float interval, KyMasterDataCardSkillRecord? skillRecord = null)
    {
        heroControl = owner;
        Height = owner.Hero.Height;
        this.interval = SkillInterval.Of(interval);
        m_target = (MASTER_CARD_ID)((skillRecord ?? owner.HeroReal.HeroSpecialParamGrowth.SkillParamLink)?.target ?? 0);
    }

    /// <summary>
    /// Credits a whole interval on switching on, so that the first frame beats at once.
    /// </summary>
    protected override void EnablingStep() => elapsedTime = interval;

    protected override void FrameStep()
    {
        base.FrameStep();
        Beat();
    }

    protected virtual void Beat()
    {
        // Leftover time is kept and a long frame beats more than once: with an interval of 0.5 and
        // 1.2 seconds gathered, it works twice and keeps 0.2. The interval must be above zero for
        // the loop to end.
        for (elapsedTime += KyGameTimer.Obj.deltaTime; elapsedTime >= interval; elapsedTime -= interval)
            foreach (ObjectWrapper inside in Wrappers) WorkOn(inside);
    }

    protected abstract void WorkOn(ObjectWrapper inside);

    protected override bool IsValidTarget(KyBattleHeroControl targetObject)
    {
        if (targetObject.IsDead || (SparesTheInvincible && targetObject.Hero.IsMuteki(true))) return false;
        bool isMeant = m_target switch
        {
            MASTER_CARD_ID.TARGET_ENEMY => targetObject.Hero.GroupId != heroControl.Hero.GroupId,
            MASTER_CARD_ID.TARGET_FRIEND => targetObject.Hero.GroupId == heroControl.Hero.GroupId,
            MASTER_CARD_ID.TARGET_ME => targetObject == heroControl,
            MASTER_CARD_ID.TARGET_EXCEPT_SELF => targetObject != heroControl,
            _ => true,
        };
        // Both bounds are included: around a hero of height 2, a target may stand from 2 below to
        // 3 above.
        float above = targetObject.Transform.Position.Y - heroControl.Transform.Position.Y;
        return isMeant && above >= lowerYOffset && above <= upperYOffset;
    }

    protected void Send(KyBattleHeroControl target, AttackParam attack)
    {
        attack.owner = attack.sender = heroControl.Hero;
        attack.hit_pos = KyBattleUtility.CalcAttackHitPosition(heroControl.Hero, target.Hero);
        KyBattleController.NotifyAttack(heroControl, target.Hero, ref attack, null);
    }
}
