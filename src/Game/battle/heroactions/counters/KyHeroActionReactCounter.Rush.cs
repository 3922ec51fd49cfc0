/*
 * Carries the hero to the attacker and strikes there. ExecActionInternal stops a rush that is
 * still running and starts ActionRoutine, which waits for the release, slides the hero and strikes
 * once it is near or its time is up. The loop in ActionRoutine counts m_rushTimer down, and the
 * callback made by StartSlide reads it to set the speed. EndSlide has to follow each slide, since
 * it also lets a copy take its owner's position again.
 */
using System.Collections;

namespace Vandrix;

// The rush at the attacker and the blow at its end, on every client.
public sealed partial class KyHeroActionReactCounter
{
    private const string TrackEffectName1 = "fx_fm00_HA_track_afterimage_01", TrackEffectName2 = "fx_fm00_HA_track_afterimage_02";
    private const int SecondTrackCostume = 4;

    /// <summary>The rush ends at this share of the blow's range from the attacker.</summary>
    private const float NearShare = 0.125f;

    /// <summary>An attacker who has got so far beyond the guarded circle is not followed.</summary>
    private const float PursuitMargin = 1;

    private Routine? actionRoutine;
    private float m_rushTimer;

    private string TrackEffectName => heroControl.CostumeNo == SecondTrackCostume ? TrackEffectName2 : TrackEffectName1;

    private void ExecActionInternal(float attackRate, int attribute)
    {
        // Comes first, because two rushes at once would both count m_rushTimer down. Without a
        // target or a grown row, no new one starts.
        StopRush();
        if (counterTarget != null && damageSkillParam is not null)
            actionRoutine = heroControl.StartRoutine(ActionRoutine(counterTarget.Hero, damageSkillParam, attackRate, attribute));
    }

    private void StopRush()
    {
        heroControl.StopRoutine(actionRoutine);
        actionRoutine = null;
        // A stopped routine does not get to its own EndSlide, so it is called here.
        EndSlide();
    }

    private IEnumerator ActionRoutine(KyBattleHero attacker, KySkillParamGrowth blow, float attackRate, int attribute)
    {
        // Both places are noted before the wait, so the rush aims at where the attacker stood
        // then, not at where it has gone since.
        Vector3 start = Position, goal = attacker.Transform.Position;
        while (!Hero.IsHeroActionAfter())
        {
            // The release has neither begun nor is still triggered, so it will not come and the
            // rush is given up.
            if (!Hero.IsHeroActionAfterTrigger()) yield break;
            yield return null;
        }
        if (attacker == null) yield break;
        StartSlide(WayOfRush(attacker, start, goal));

        Vector3 last = Position;
        // The huge first gap lets the loop run at least once, even beside the attacker. With a
        // range of 4, the rush ends at a distance of 0.5 or less.
        for (float gap = float.MaxValue; gap > blow.AreaRange * NearShare && attacker != null;)
        {
            gap = Vector3.Distance(Position, attacker.Transform.Position);
            m_rushTimer = MathF.Max(0, m_rushTimer - Hero.deltaTime);
            // Max stops the timer at exactly 0, so the comparison is reliable. With no way to go
            // or no speed it is 0 from the start, and the hero strikes where it stands.
            if (m_rushTimer == 0) break;
            LeaveAfterimages(last - Position);
            last = Position;
            yield return null;
        }
        EndSlide();
        if (attacker == null || Hero.IsHpZero()) yield break;
        if (!heroControl.IsLocalPlayer)
        {
            heroControl.Warp(Position, updateTargetPosition: false, isResetMove: false);
            SetHeroDirection(attacker.Transform.Position);
        }
        Strike(attacker, blow, attackRate, attribute);
    }

    /// <summary>
    /// Height is ignored. An attacker inside the circle is rushed at; outside it, DamagedTimeFreeze
    /// leads to the origin of the last attack. Otherwise distance decides: with a front range of 3,
    /// a way of 4 or more becomes zero and the blow falls on the spot.
    /// </summary>
    private Vector3 WayOfRush(KyBattleHero attacker, Vector3 start, Vector3 goal)
    {
        Vector3 way = (goal - start) with { Y = 0 };
        if (work.IsInReactableRange(Hero, attacker)) return way;
        if (work.DamagedTimeFreeze) return (work.LastAttackOrigin - start) with { Y = 0 };
        return way.Length() >= ReactableRangeFront + PursuitMargin ? Vector3.Zero : way;
    }

    /// <summary>Fast at first, then ever slower.</summary>
    private void StartSlide(Vector3 way)
    {
        float duration = m_rushTimer = MoveSpeed > 0 ? way.Length() / MoveSpeed : 0, done = 0;
        var slide = new KyBattleHeroControl.MoveSlideInfo { owner = this, cancelable = true, onUpdate = Advance };
        heroControl.Pushes.Slide(slide);
        if (!heroControl.IsLocalPlayer)
        {
            heroControl.Warp(Position, updateTargetPosition: false, isResetMove: false);
            // Keeps the owner's positions from pulling a copy off its slide until EndSlide.
            heroControl.IgnorePositionSync = true;
        }
        // Sets the speed for the current frame already, without waiting for the first callback.
        Advance(slide, Hero.deltaTime);

        void Advance(KyBattleHeroControl.MoveSlideInfo moved, float dt)
        {
            if (dt <= 0 || duration <= 0) return;
            // The share covered is 1 minus the cube of the time left. At half time that is 1 -
            // 0.125, so 0.875 of the way is done.
            float left = Math.Clamp((m_rushTimer - dt) / duration, 0, 1), share = 1 - left * left * left;
            // Only the part added in this frame, divided by its length, so the steps add up to the
            // whole way at any frame rate.
            moved.speed = way * ((share - done) / dt);
            done = share;
        }
    }

    private void EndSlide()
    {
        heroControl.Pushes.EndSlidesOf(this);
        heroControl.IgnorePositionSync = false;
    }

    /// <param name="back">to where the hero was a frame ago; the longer it is, the more images fill it</param>
    private void LeaveAfterimages(Vector3 back)
    {
        // A step of 0.6 gives two images: one at the hero and one 0.3 behind it.
        int count = back.Length() switch { >= 1 => 3, >= 0.5f => 2, _ => 1 };
        for (int i = 0; i < count; i++) SkillFx.At(Position + back * i / count, Hero.Transform.Rotation, TrackEffectName);
    }

    private void Strike(KyBattleHero attacker, KySkillParamGrowth blow, float attackRate, int attribute)
    {
        Vector3 direction = ((attacker.Transform.Position - Position) with { Y = 0 }).Normalized();
        // Standing exactly on the attacker leaves no direction, so the hero strikes ahead.
        if (direction == Vector3.Zero) direction = Hero.Transform.Forward;
        List<KyBattleObject> targets = GetAffectObjects(
            blow, direction, rangeScale: 1, includeMuteki: false, customForwardOffset: 0, Hero.Height + blow.Skill03Param01, offset: 0);
        bool hasStruck = false;
        foreach (KyBattleObject target in targets)
        {
            if (!KyHeroActionReactCounterWork.IsInSight(Hero, target, blow.AreaRange)) continue;
            // Each attack gets a list of its own, because CalcSkillPower takes it by reference and
            // can change it.
            AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, []);
            attack.power = KyBattleUtility.CalcSkillPower(
                heroControl.BattlePlayer, blow.SkillParamLink, blow, attackRate, ref attack.param, (ATK_ATTR)attribute);
            Send(target, attack);
            hasStruck = true;
        }
        // Renewed once for the blow, however many were hit, and not at all for a miss.
        if (hasStruck) RenewPassiveSkill();
    }
}
