/*
 * Sorts the hero's contacts with colliders by layer, tag and component, and passes them on to
 * lands, attackers, bullets, belts and buff areas. Enter and Exit tell a land that the hero comes
 * or goes, while Stay collects what the hero is in at the moment. Forget with Moment.Step empties
 * these collections, so they hold only contacts reported since then: they have to be read after
 * the contacts and before the next Forget.
 */
using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>The areas in which the hero stands. Only its body enters them: the search area and the parting capsule reach further.</summary>
public sealed class HeroAreas(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>
    /// A set, since Stay can report the same area repeatedly; the two lists below are checked for
    /// repeats before each Add, and keep the order of contact.
    /// </summary>
    private readonly HashSet<KyBattleBuffDebuffArea> m_enteredBuffDebuffArea = [];
    private readonly List<KyStageLiveCameraSetting> m_enteredLiveAreaSettingList = [];
    private readonly List<JetParam> m_enterJetParamList = [];
    private KyStageLand? m_enteredCapturingLand;

    /// <summary>A land in whose reach the hero is, and which is not its side's.</summary>
    public KyStageLand? CapturingLand => m_enteredCapturingLand;

    public IReadOnlyList<KyStageLiveCameraSetting> LiveSettings => m_enteredLiveAreaSettingList;
    public bool IsInJet => m_enterJetParamList.Count > 0;

    public override void Forget(Moment moment)
    {
        if (moment != Moment.Step) return;
        m_enteredCapturingLand = null;
        m_enteredBuffDebuffArea.Clear();
        m_enterJetParamList.Clear();
        m_enteredLiveAreaSettingList.Clear();
    }

    /// <summary>
    /// An area that this hero carries counts even without a contact.
    /// </summary>
    public bool IsIn(KyBattleBuffDebuffArea area) => m_enteredBuffDebuffArea.Contains(area) || area.IsCarriedBy(Control);
    /// <summary>
    /// The next contact puts an area back, so this lasts only until Stay reports it again.
    /// </summary>
    public void LeaveBuffs() => m_enteredBuffDebuffArea.Clear();
    public void LeaveJets() => m_enterJetParamList.Clear();
    public void LiftByJets(ref Vector3 move, float dt) => Jets.Lift(m_enterJetParamList, Position, ref move, dt);

    public void Enter(Collider other)
    {
        KyStageLand? land = Control.IsBodyContact ? LandOf(other) : null;
        if (land == null) return;
        // A tag with both parts counts as a land point, and only a capture area is checked for
        // height.
        if (HasTag(other, "LandPoint")) land.OnEnter(Hero);
        else if (HasTag(other, "CaptureArea") && _checkLandDist(other.SceneObject)) land.OnEnterCaptureArea(Control);
    }

    public void Stay(Collider other)
    {
        if (!Control.IsBodyContact) return;
        int layer = other.SceneObject.Layer;
        if (layer == LAYER_ID_HIDEAREA) StayInHideArea(other.Name);
        else if (layer == LAYER_ID_ATTACK) StayInAttackArea(other);
        else if (layer == LayerId.BattleArea) StayInBattleArea(other);
        else if (layer == LAYER_ID_LIVEAREA) StayInLiveArea(other);
        else if (layer == LAYER_ID_DEFAULT || layer == LAYER_ID_BULLETOBJ) Control.Belts.Touch(other.SceneObject);
    }

    public void Exit(Collider other)
    {
        if (!Control.IsBodyContact) return;
        // Leaving any hide area ends the hiding, whichever side it belongs to; another one that
        // the hero still touches can hide it again at its next Stay.
        if (other.SceneObject.Layer == LAYER_ID_HIDEAREA) Hero.ResetHide();
        KyStageLand? land = LandOf(other);
        if (land == null) return;
        if (HasTag(other, "LandPoint")) land.OnLeave(Hero);
        else if (HasTag(other, "CaptureArea")) land.OnLeaveCaptureArea(Control);
    }

    /// <summary>
    /// The part may stand anywhere in the tag, and upper and lower case differ.
    /// </summary>
    public static bool HasTag(Collider collider, string part) => collider.SceneObject.Tag.Contains(part, StringComparison.Ordinal);

    private static KyStageLand? LandOf(Collider collider) =>
        collider.SceneObject.Layer == LayerId.BattleArea && collider.SceneObject.TryGetComponent(out KyStageLandArea? area)
            ? area.m_land
            : null;

    /// <summary>A giant does not take a land that lies above its head.</summary>
    private bool _checkLandDist(SceneObject aObj)
    {
        // Height matters only to a giant that is ready and whose custom level is not 0; otherwise
        // the land is taken at any height.
        if (!Rule.BecomesGiant || !Hero.IsReady() || Hero.int_hero_custom_level == 0) return true;
        CapsuleCollider body = Control.m_dischargeArea;
        // A capsule lower than twice its radius is a sphere, hence the larger of the two. With
        // centre 1, radius 0.5 and height 2 the top is 2, and a scale of 1.5 makes it 3: a land
        // 2.8 above the hero passes with 2.9 < 3, one at 2.95 does not.
        float top = body.Center.Y + MathF.Max(body.Radius, body.Height / 2);
        if (!Hero.IsSpecialSkillStart()) top *= Transform.LocalScale.Y;
        return aObj.Transform.Position.Y - Position.Y + 0.1f < top;
    }

    /// <summary>Each side's base hides its own heroes only.</summary>
    private void StayInHideArea(string name)
    {
        // Areas of any other name hide both sides.
        bool hides = name switch
        {
            "RespawnArea1" => Hero.GroupId == (int)EGroupId.Blue,
            "RespawnArea2" => Hero.GroupId == (int)EGroupId.Red,
            _ => true,
        };
        if (hides) Hero.SetHide(true);
    }

    private void StayInAttackArea(Collider other)
    {
        Transform? parent = other.Transform.Parent;
        if (parent != null && parent.SceneObject.TryGetComponent(out KyBattleHeroControl? attacker))
        {
            // The hero that is reached enters itself in the attacker's list, so its own state is
            // asked here: one that is hidden, invisible, dead or not ready does not become a
            // target.
            bool canBeMet = Hero.IsReady() && !Control.IsDead && !Hero.IsHide() && !Hero.IsInvisible();
            if (canBeMet && attacker.Hero.GroupId != Hero.GroupId && !attacker.IsDead) attacker.Targets.AddAttackTarget(Hero);
        }
        else if (other.SceneObject.TryGetComponent(out KyBattleBuffDebuffArea? area)) area.AddTargetListHero(Control);
        else if (other.SceneObject.TryGetComponent(out KyBattleSkillBullet? bullet) && !Hero.IsHide()) bullet.Enter(Hero);
    }

    public void StayInBattleArea(Collider other)
    {
        if (HasTag(other, "BuffDebuffArea"))
        {
            if (!other.SceneObject.TryGetComponent(out KyBattleBuffDebuffArea? area) || !area.CheckHeight(Hero)) return;
            m_enteredBuffDebuffArea.Add(area);
            area.AddEnterdHero(Control);
        }
        else if (HasTag(other, "CaptureArea"))
        {
            KyStageLand? land = LandOf(other);
            // After contacts with several such lands in one step, the last one stays.
            if (land != null && land.GroupId != Hero.GroupId) m_enteredCapturingLand = land;
        }
        else if (HasTag(other, "JetArea"))
        {
            // Jets are told apart by their parameters, so two that share one lift the hero once.
            if (other.SceneObject.TryGetComponent(out KyStageJet? jet) && !m_enterJetParamList.Contains(jet.m_jetParam))
                m_enterJetParamList.Add(jet.m_jetParam);
        }
        else if (HasTag(other, "N9PodAttackArea") && other.SceneObject.TryGetComponent(out KyBattleHeroPdControl? pod))
            pod.AddEnteredHero(Control);
    }

    private void StayInLiveArea(Collider other)
    {
        if (!other.SceneObject.TryGetComponent(out KyStageLiveArea? area) || area.m_linkSetting == null) return;
        if (!m_enteredLiveAreaSettingList.Contains(area.m_linkSetting)) m_enteredLiveAreaSettingList.Add(area.m_linkSetting);
    }
}
