/*
 * Turns the trigger contacts of the hero's colliders into notices to lands, areas, bullets and
 * attackers, and into lists of what the hero stands in. Enter and exit report lands as they are
 * reached and left, while the stay handler repeats its reports for as long as a contact lasts. It
 * sorts contacts by layer first and then by tag or component. Apart from the parting of heroes,
 * which uses m_dischargeArea, these handlers act only when the body's own collider made the
 * contact.
 */
namespace Vandrix;

// The areas in which the hero stands. Only its body enters them: the search area and the parting capsule reach further.
public partial class KyBattleHeroControl
{
    protected bool IsBodyContact => Physics.OwnCollider == m_colliderDamage;

    /// <summary>
    /// An area carried by this hero counts even without a contact.
    /// </summary>
    public bool IsInArea(KyBattleBuffDebuffArea aArea) => m_enteredBuffDebuffArea.Contains(aArea) || aArea.IsCarriedBy(this);

    protected override void TriggerEnterStep(Collider other)
    {
        // Null for another collider of the hero as well as for a contact that is not a land, so
        // one test covers both.
        KyStageLand? land = IsBodyContact ? LandOf(other) : null;
        if (land == null) return;
        if (HasTag(other, "LandPoint")) land.OnEnter(m_hero);
        else if (HasTag(other, "CaptureArea") && _checkLandDist(other.SceneObject)) land.OnEnterCaptureArea(this);
    }

    protected override void TriggerStayStep(Collider other)
    {
        // Must precede the body test, which would turn the discharge collider away.
        if (Physics.OwnCollider == m_dischargeArea) PartFrom(other);
        if (!IsBodyContact) return;
        int layer = other.SceneObject.Layer;
        if (layer == LAYER_ID_HIDEAREA) StayInHideArea(other.Name);
        else if (layer == LAYER_ID_ATTACK) StayInAttackArea(other);
        else if (layer == LayerId.BattleArea) StayInBattleArea(other);
        else if (layer == LAYER_ID_LIVEAREA) StayInLiveArea(other);
        else if (layer == LAYER_ID_DEFAULT || layer == LAYER_ID_BULLETOBJ) AddBeltConveyorList(other.SceneObject);
    }

    protected override void TriggerExitStep(Collider other)
    {
        if (!IsBodyContact) return;
        // Done before the land test, because a hide area has no land and would return there.
        if (other.SceneObject.Layer == LAYER_ID_HIDEAREA) m_hero.ResetHide();
        KyStageLand? land = LandOf(other);
        if (land == null) return;
        // Leaving is reported without the height test that entering a capture area has to pass.
        if (HasTag(other, "LandPoint")) land.OnLeave(m_hero);
        else if (HasTag(other, "CaptureArea")) land.OnLeaveCaptureArea(this);
    }

    /// <summary>
    /// Looks for a part of the tag, so one tag may name several roles; the order of the tests then
    /// decides.
    /// </summary>
    protected static bool HasTag(Collider collider, string part) => collider.SceneObject.Tag.Contains(part, StringComparison.Ordinal);

    private static KyStageLand? LandOf(Collider collider) =>
        collider.SceneObject.Layer == LayerId.BattleArea && collider.SceneObject.TryGetComponent(out KyStageLandArea? area)
            ? area.m_land
            : null;

    /// <summary>A giant does not take a land that lies above its head.</summary>
    private bool _checkLandDist(SceneObject aObj)
    {
        if (!Is(MASTER_HERO_ID.DB00) || !m_hero.IsReady() || m_hero.int_hero_custom_level == 0) return true;
        // A capsule shorter than its own diameter is a sphere, hence the larger of radius and half
        // height.
        float top = m_dischargeArea.Center.Y + MathF.Max(m_dischargeArea.Radius, m_dischargeArea.Height / 2);
        if (!m_hero.IsSpecialSkillStart()) top *= Transform.LocalScale.Y;
        // With the hero at height 0 and a top of 3, a land at 2.8 can be taken and one at 3
        // cannot.
        return aObj.Transform.Position.Y - Position.Y + 0.1f < top;
    }

    private void PartFrom(Collider other)
    {
        if (other.SceneObject.Layer != LayerId.BattleArea || !HasTag(other, "DischargeArea")) return;
        // Each overlapping hero adds a push of length 1 away from its centre, so two on opposite
        // sides cancel out.
        if (m_hero.IsReady() && IsHeroDischargeEnable()) m_dischargeVec += Flat(Position - other.Bounds.Center).Normalized();
    }

    /// <summary>Each side's base hides its own heroes only.</summary>
    private void StayInHideArea(string name)
    {
        // An area with another name hides heroes of both sides.
        bool hides = name switch
        {
            "RespawnArea1" => m_hero.GroupId == (int)EGroupId.Blue,
            "RespawnArea2" => m_hero.GroupId == (int)EGroupId.Red,
            _ => true,
        };
        if (hides) m_hero.SetHide(true);
    }

    /// <summary>
    /// The other collider may be an attacker's search area, recognised by the hero on its parent,
    /// or a buff area, or a bullet. The hero enters itself in the attacker's list, and does so on
    /// each stay because that list is emptied every step.
    /// </summary>
    private void StayInAttackArea(Collider other)
    {
        Transform? parent = other.Transform.Parent;
        if (parent != null && parent.SceneObject.TryGetComponent(out KyBattleHeroControl? attacker))
        {
            bool canBeMet = m_hero.IsReady() && !IsDead && !m_hero.IsHide() && !m_hero.IsInvisible();
            if (canBeMet && attacker.Hero.GroupId != m_hero.GroupId && !attacker.IsDead) attacker.AddAttackTarget(m_hero);
        }
        else if (other.SceneObject.TryGetComponent(out KyBattleBuffDebuffArea? area)) area.AddTargetListHero(this);
        else if (other.SceneObject.TryGetComponent(out KyBattleSkillBullet? bullet) && !m_hero.IsHide()) bullet.Enter(m_hero);
    }

    protected void StayInBattleArea(Collider other)
    {
        if (HasTag(other, "BuffDebuffArea"))
        {
            // Touching the area is not enough: it must also accept the hero's height. Then both
            // sides note each other.
            if (!other.SceneObject.TryGetComponent(out KyBattleBuffDebuffArea? area) || !area.CheckHeight(m_hero)) return;
            m_enteredBuffDebuffArea.Add(area);
            area.AddEnterdHero(this);
        }
        else if (HasTag(other, "CaptureArea"))
        {
            KyStageLand? land = LandOf(other);
            // The hero's own land is left out; of several others the last contact remains.
            if (land != null && land.GroupId != m_hero.GroupId) m_enteredCapturingLand = land;
        }
        else if (HasTag(other, "JetArea"))
        {
            // Compared by parameter and not by jet, so jets sharing one are entered once.
            if (other.SceneObject.TryGetComponent(out KyStageJet? jet) && !m_enterJetParamList.Contains(jet.m_jetParam))
                m_enterJetParamList.Add(jet.m_jetParam);
        }
        else if (HasTag(other, "N9PodAttackArea") && other.SceneObject.TryGetComponent(out KyBattleHeroPdControl? pod))
            pod.AddEnteredHero(this);
    }

    private void StayInLiveArea(Collider other)
    {
        if (!other.SceneObject.TryGetComponent(out KyStageLiveArea? area) || area.m_linkSetting == null) return;
        // Areas that share a setting are entered once, so standing in two of them does not double
        // it.
        if (!m_enteredLiveAreaSettingList.Contains(area.m_linkSetting)) m_enteredLiveAreaSettingList.Add(area.m_linkSetting);
    }
}
