/*
 * Works out where a guard stands and which way it faces. TakePlaces must come first, as the places
 * for lent guards are empty until then. In each frame UpdateTrunkPos moves the guard and
 * UpdateTrunkRotation turns it afterwards, using the angle and flags the move has just updated.
 * SpecialSkill prepares the circling, StartSpecialSkill switches it on and SpecialSkillEnd sends
 * the guard back beside its hero or friend. GetRoundIndex spreads guards that share a target, so
 * that each finds its own place without being told.
 */
namespace Vandrix;

// Where it stands: beside its hero, beside a friend, or circling in the special.
public sealed partial class KyHeroActionTrunk
{
    /// <summary>Seconds after which a send-off or a return is over, whatever its clip does.</summary>
    private const float LongestTransition = 1;

    private readonly List<KyHeroActionTrunkHelper> m_helpers = [];
    private Vector3[] m_heroActionPositions = [];
    private Vector3 m_defaultPos, m_prePosition;
    private bool isSpecialSkill, m_transitionAfterAct, m_transitionEndAct;
    /// <summary>
    /// The transition timer serves both the send-off and the return, so whoever starts one has to
    /// set it to zero.
    /// </summary>
    private float worldRotY, m_specialLoopTime, m_specialLoopRange, m_transitionTimer, m_TargetRotY;
    /// <summary>
    /// Whose helper gives the angle on a copy; the local guard goes by its target.
    /// </summary>
    private int m_remotePosOwnerId;

    /// <summary>It stays at home while the clip of its send-off lasts.</summary>
    public void HeroActionAfter()
    {
        // During the special the clip is not asked for. The flag set below then falls at the next
        // update, since the clip is not showing.
        if (!IsInSpecialClip) m_animator.SetTrigger(Hash.trg_hero_action_after);
        m_transitionAfterAct = true;
        m_transitionTimer = 0;
    }

    /// <param name="loopTime">seconds for one round</param>
    /// <param name="loopRange">the radius of the circle</param>
    public void SpecialSkill(float loopTime, float loopRange)
    {
        // An end trigger still waiting from last time would cut the new special short.
        m_animator.ResetTrigger(Hash.trg_sp_skill_end);
        m_animator.SetTrigger(Hash.trg_sp_skill);
        // PlaceOnCircle divides by this.
        m_specialLoopTime = SkillInterval.Of(loopTime);
        m_specialLoopRange = loopRange;
        m_helpers.Clear();
        foreach (KyBattleHeroControl hero in KyBattleController.GetAllPlayer())
        {
            if (hero.Hero.GroupId != GroupId) continue;
            // A hero gets one helper, added on first need and then shared by all guards that
            // circle him.
            if (!hero.SceneObject.TryGetComponent(out KyHeroActionTrunkHelper? helper))
            {
                helper = hero.SceneObject.AddComponent<KyHeroActionTrunkHelper>();
                helper.SetUp(hero, m_specialLoopTime);
            }
            m_helpers.Add(helper);
        }
    }

    public void StartSpecialSkill() => isSpecialSkill = true;

    public void SpecialSkillEnd()
    {
        if (Owner == null || m_animator == null) return;
        m_animator.SetTrigger(Hash.trg_sp_skill_end);
        isSpecialSkill = false;
        // Only the right one speaks, so the pair is heard once.
        if (m_index == (int)TrunkIndex.Right) Owner.SendVoice("", SpecialEndVoices, 0, null, aIsAttach: false);
    }

    /// <summary>Its place from 1, and the count, among all guards of its team that are with its target, and among the lent ones.</summary>
    /// <param name="isHSOnly">only those count that circle</param>
    public void GetRoundIndex(out int roundIndex, out int roundOtheIndex, out int roundTrunkNum, out int roundOtherTrunkNum, bool isHSOnly)
    {
        roundIndex = roundOtheIndex = roundTrunkNum = roundOtherTrunkNum = 0;
        foreach (KyBattleHeroControl hero in KyBattleController.GetAllPlayer())
        {
            if (hero.Hero.GroupId != GroupId || hero.FindHeroAction<KyHeroActionTrunkControl>() is not { } control) continue;
            foreach (KyHeroActionTrunk trunk in control.Trunks)
            {
                if (trunk.Target != Target || (isHSOnly && !trunk.isSpecialSkill)) continue;
                // Lent means that its owner is not the hero it is with.
                int lent = hero != Target ? 1 : 0;
                roundTrunkNum++;
                roundOtherTrunkNum += lent;
                // Skips those that come after this one: by m_index within a hero, by player index
                // between heroes. Say players 0 and 1 have both their guards with player 0. The
                // first guard of player 1 is then 3 of 4 overall, and 1 of 2 among the lent.
                if (hero == Owner ? trunk.m_index > m_index : hero.PlayerIndex > Owner.PlayerIndex) continue;
                roundIndex++;
                roundOtheIndex += lent;
            }
        }
    }

    private void TakePlaces(KyHeroActionTrunkControlParam param, bool isRight)
    {
        m_defaultPos = (isRight ? param.m_Trunk2Param : param.m_Trunk1Param).defaultPosition;
        // Takes all four places whatever its side, because a lent guard's place depends on its
        // rank among the lent.
        m_heroActionPositions = Array.ConvertAll(
            [param.m_Trunk1Param, param.m_Trunk2Param, param.m_Trunk3Param, param.m_Trunk4Param], static slot => slot.heroActionPosition);
    }

    private void UpdateTrunkPos(float dt)
    {
        // Kept before the move; UpdateAnimator reads the speed from the difference.
        m_prePosition = Transform.Position;
        if (m_transitionAfterAct)
        {
            m_transitionTimer += dt;
            // The send-off lasts while its clip shows, whereas the return below lasts until its
            // clip shows. Both end after a second at the latest.
            m_transitionAfterAct = IsIn(Hash.HeroActionAfter) && m_transitionTimer <= LongestTransition;
        }
        // Worked out even when the return holds the guard still, so that the circle's angle keeps
        // advancing.
        Vector3 point = isSpecialSkill ? PlaceOnCircle(dt) : PlaceBeside();
        if (m_transitionEndAct)
        {
            m_transitionTimer += dt;
            m_transitionEndAct = !IsIn(Hash.HeroActionEnd) && m_transitionTimer <= LongestTransition;
        }
        else Transform.Position = point;
    }

    private Vector3 PlaceOnCircle(float dt)
    {
        // With 4 s for a round and a frame of 0.02 s this adds 360 / 4 * 0.02 = 1.8 degrees.
        worldRotY += 360 / m_specialLoopTime * dt;
        GetRoundIndex(out int index, out _, out int count, out _, isHSOnly: true);
        int centre = IsLocal ? Target.UserId : m_remotePosOwnerId;
        // The helper of the hero in the centre replaces the guard's own angle, so that all who
        // circle him share one angle and are spaced by index and count. Without such a helper the
        // own angle stands.
        foreach (KyHeroActionTrunkHelper helper in m_helpers)
            if (count > 0 && helper != null && helper.UserId == centre) helper.GetPosRotationY(out worldRotY, index, count);
        return Target.Transform.Position + Flight.RoundOffset(worldRotY, m_specialLoopRange);
    }

    private Vector3 PlaceBeside()
    {
        if (IsFree) return Owner.Transform.Position + Vector3.Transform(m_defaultPos, Owner.Transform.Rotation);
        GetRoundIndex(out _, out int slot, out _, out _, isHSOnly: false);
        // Ranks start at 1 and the array at 0. Rank 0 is taken as 1, and a fifth guard shares the
        // fourth place.
        Vector3 offset = m_heroActionPositions[Math.Clamp(slot, 1, m_heroActionPositions.Length) - 1];
        return Target.Transform.Position + Vector3.Transform(offset, Target.Transform.Rotation);
    }

    private void UpdateTrunkRotation()
    {
        // The order is the priority: circling beats the send-off, which beats the guard clip with
        // its fixed angle. On the circle it faces a quarter turn past the angle of its place.
        if (isSpecialSkill) Transform.Rotation = Maths.Euler(0, worldRotY + 90, 0);
        else if (m_transitionAfterAct) Transform.Rotation = Owner.Transform.Rotation;
        else if (IsIn(Hash.HeroActionGuard)) Transform.Rotation = Maths.Euler(0, m_TargetRotY, 0);
        else Transform.Rotation = Target.Transform.Rotation;
    }
}
