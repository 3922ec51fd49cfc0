/*
 * Runs a hero's countdown and, if the hero lives and the game still runs at its end, raises a tall
 * trigger column that strikes enemies. Setup must come before Excute, which starts CountDown as a
 * routine. The routine waits for the hero's clock to appear, counts, raises the column and waits
 * until that is gone; the column's bullet reports through m_hasHit whether an enemy hero was
 * struck. Both outcomes end in the same clean-up of the clock flag and effect list.
 */
using System.Collections;

namespace Vandrix;

/// <summary>A countdown, at whose end all enemies around its hero are struck, however high or low they stand.</summary>
public sealed class KyBattleSkillAreaDead : Component
{
    private const float ColumnHeight = 240;

    private KySkillParamGrowth skillParamGrowth = null!;
    private KyBattleHeroControl heroControl = null!;
    private Routine? setHeroSkillTimeCoroutine;
    private bool m_hasHit;

    /// <summary>Whether the countdown has come to nothing.</summary>
    public static bool IsFieldHeroSkill(KyBattleHeroControl hero) => hero.IsDead || !KyBattleController.IsGameRunning;

    public void Setup(KySkillParamGrowth skillParamGrowth, KyBattleHeroControl heroControl)
    {
        this.skillParamGrowth = skillParamGrowth;
        this.heroControl = heroControl;
    }

    public void Excute()
    {
        // A countdown still running is stopped, so two of them do not share m_hasHit and the
        // hero's clock.
        StopRoutine(setHeroSkillTimeCoroutine);
        setHeroSkillTimeCoroutine = StartRoutine(CountDown());
    }

    private IEnumerator CountDown()
    {
        m_hasHit = false;
        while (!heroControl.IsAppearBackClock) yield return null;

        float left = skillParamGrowth.Skill01Param01;
        // The bar lasts as long as the full countdown and is set by the owner's client alone.
        if (heroControl.IsLocalPlayer) BarSkills(left);
        for (; left > 0 && !IsFieldHeroSkill(heroControl); left -= KyGameTimer.Game.deltaTime) yield return null;

        // The loop above ends for either reason, so the cause has to be asked again.
        if (IsFieldHeroSkill(heroControl))
        {
            foreach (SceneObject effect in heroControl.OA00HSEffectObjects) Destroy(effect);
        }
        else
        {
            SceneObject column = RaiseColumn();
            heroControl.Hero.EndSpecial();
            while (column != null) yield return null;
        }
        // Spoken after the column has gone, because it can strike until then. A countdown that was
        // broken off counts as a miss as well.
        if (!m_hasHit) heroControl.SendVoice("", (int)MASTER_SOUND_ID.VO_SP_END01, (uint)EventFlag.Once, null, true);
        heroControl.IsAppearBackClock = false;
        heroControl.OA00HSEffectObjects.Clear();
    }

    private void BarSkills(float seconds)
    {
        var effect = new KySkillParamGrowth.Parameter { skillType = (int)MASTER_CARD_ID.SKILL_HERO_AREA_DEAD, param1 = seconds };
        heroControl.Hero.AddBuffDebuff(KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(heroControl.Hero.GetBuffDebuffIndex(),
            skillParamGrowth, ref effect, heroControl.UserId, EBuffDebuffArea.Personal, 0, null, 0, ESkillSourceType.Special, heroControl));
    }

    private SceneObject RaiseColumn()
    {
        var parent = new SceneObject("OA00_HS_Collider_Parent");
        // The place is taken once; the column does not follow the hero.
        parent.Transform.Position = heroControl.Transform.Position;
        var timer = parent.AddComponent<KyDestroyTimer>();
        // The timer sits on the parent, which takes the column with it; CountDown waits for this
        // object to vanish.
        timer.DestroyTime = skillParamGrowth.Skill01Param02;
        timer.IsDestroyOnGameResult = true;

        var column = new SceneObject("OA00_HS_Collider") { Layer = LayerId.Attack };
        column.Transform.SetParent(parent.Transform, keepWorldPlacement: false);
        var capsule = column.AddComponent<CapsuleCollider>();
        capsule.IsTrigger = true;
        capsule.Radius = skillParamGrowth.AreaRange;
        capsule.Height = ColumnHeight;

        var bullet = column.AddComponent<KyBattleSkillBullet>();
        bullet.timerType = TIMER.GAME;
        bullet.SetCollider(capsule);
        // Half of 240, so 120 is the height difference allowed, to match the capsule.
        bullet.SetCheckHeightLength(ColumnHeight / 2);
        bullet.Setup(heroControl, skillParamGrowth, null, 0, 0);
        // Hits add up: a later report without an enemy hero does not undo an earlier one.
        bullet.OnHit = struck => m_hasHit |= struck.Exists(IsEnemyHero);
        return parent;
    }

    private bool IsEnemyHero(KyBattleObject other) => other is KyBattleHero && other.GroupId != heroControl.Hero.GroupId;
}
