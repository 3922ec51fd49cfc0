using battle;

namespace Vandrix;

// What it strikes. Only who is its own player's hero loses hit points by it; the others' clients see to theirs.
public sealed partial class KyStageTitan
{
    /// <summary>Seconds after which a touch hurts again.</summary>
    private const float BodyHitPause = 0.3f;

    public int m_bodyHitAtkPower = 200, m_stampHitAtkPower = 1000;

    /// <summary>The rows of card skills whose effects come with the blows.</summary>
    public int m_bodyHitSkillId = (int)MASTER_CARD_ID.CS_TITAN_BODY, m_stampHitSkillId = (int)MASTER_CARD_ID.CS_TITAN_STAMP;

    /// <summary>Stamps of this frame's clips, not yet dealt.</summary>
    private readonly List<AttackRate> m_atkRateList = [];
    private readonly List<HitInfo> m_bodyHitObjectList = [];

    /// <summary>Who is below each limb, by <see cref="HitTrigArea"/>.</summary>
    private readonly List<HitInfo>[] m_limbHitObjectLists = [[], [], [], [], []];
    private readonly List<KyBattleObject> m_hitObjList = [];
    private int m_bodyHitAttackCount;

    private enum HitTrigArea { ALL = 0, RightFoot = 1, LeftFoot = 2, RightHand = 3, LeftHand = 4 }

    private static readonly HitTrigArea[] s_all =
        [HitTrigArea.RightFoot, HitTrigArea.LeftFoot, HitTrigArea.RightHand, HitTrigArea.LeftHand];

    /// <summary>Something is inside the trigger of a hand or a foot.</summary>
    public void OnTriggerStayFromChild(SceneObject hitChild, Collider other)
    {
        KyBattleObject? found = ObjectOf(other);
        if (found == null || LimbOf(hitChild.Name) is not { } limb) return;
        List<HitInfo> list = m_limbHitObjectLists[(int)limb];
        if (list.Exists(hit => hit.obj == found)) return;
        Vector3 from = hitChild.Transform.Position, place = found.Transform.Position;
        Vector3 toward = ((from - place) with { Y = 0 }).Normalized();
        list.Add(new HitInfo(found, from, place + toward * found.Radius + Vector3.UnitY * (found.Height / 2)));
    }

    protected override void CollisionStayStep(Collision collision)
    {
        KyBattleObject? found = ObjectOf(collision.Collider);
        if (found == null || m_bodyHitObjectList.Exists(hit => hit.obj == found)) return;
        Transform touched = found.Transform;
        m_bodyHitObjectList.Add(collision.Contacts.Length > 0
            ? new HitInfo(found, collision.Collider.Transform.Position, collision.Contacts[0].Point)
            : new HitInfo(found, touched.Position + touched.Forward * found.Radius, touched.Position));
    }

    protected override void FixedStep()
    {
        if (m_bodyHitObjectList.Count > 0) HitWithBody();
        foreach (List<HitInfo> limb in m_limbHitObjectLists) limb.Clear();
    }

    /// <summary>None for the wide triggers that heroes carry about: they lie on other layers than the body.</summary>
    private static KyBattleObject? ObjectOf(Collider other)
    {
        if (other.SceneObject.Layer != LayerId.BattleObj) return null;
        return other.SceneObject.TryGetComponent(out KyBattleObject? hit) && hit is not KyStageTitan ? hit : null;
    }

    private static HitTrigArea? LimbOf(string name)
    {
        foreach (HitTrigArea limb in (ReadOnlySpan<HitTrigArea>)[HitTrigArea.LeftFoot, HitTrigArea.RightFoot, HitTrigArea.LeftHand,
            HitTrigArea.RightHand])
            if (name.Contains(limb.ToString(), StringComparison.Ordinal)) return limb;
        return null;
    }

    private AttackParam NewAttack(int skillId, ATK_ATTR_2 kind)
    {
        var attack = new AttackParam { owner = this, sender = this, object_id = ++m_bodyHitAttackCount, attr_ratio = 1, attr2 = kind };
        List<float>? effects = null;
        if (KyMasterDataCardSkill.Instance.GetRecordById(skillId) is { } record)
            KyBattleUtility.SkillRecordToParamList(record, 0, ref effects);
        attack.param = effects ?? [];
        return attack;
    }

    private void HitWithBody()
    {
        AttackParam attack = NewAttack(m_bodyHitSkillId, ATK_ATTR_2.TITANBODY);
        attack.attr = ATK_ATTR.DAMAGE_SKILL;
        attack.power = m_bodyHitAtkPower;
        for (int i = m_bodyHitObjectList.Count - 1; i >= 0; i--)
        {
            HitInfo hit = m_bodyHitObjectList[i];
            if (hit.timer < 0)
            {
                Deal(ref attack, hit);
                m_bodyHitObjectList[i] = hit with { timer = BodyHitPause };
            }
            else if (hit.timer > Time.FixedStep) m_bodyHitObjectList[i] = hit with { timer = hit.timer - Time.FixedStep };
            else m_bodyHitObjectList.RemoveAt(i);
        }
    }

    /// <summary>Nobody is hit by more than one stamp of a frame: the first counts.</summary>
    private void Stamp()
    {
        AttackParam attack = NewAttack(m_stampHitSkillId, ATK_ATTR_2.TITANSTAMP);
        m_hitObjList.Clear();
        foreach (AttackRate rate in m_atkRateList)
        {
            attack.SetAndFixOverflowPower(m_stampHitAtkPower * rate.rate);
            attack.attr = (ATK_ATTR)rate.attr | ATK_ATTR.DAMAGE_SKILL;
            var area = (HitTrigArea)rate.index;
            if (area == HitTrigArea.ALL) foreach (HitTrigArea limb in s_all) StampWith(limb, ref attack);
            else if (Enum.IsDefined(area)) StampWith(area, ref attack);
        }
        m_atkRateList.Clear();
    }

    private void StampWith(HitTrigArea limb, ref AttackParam attack)
    {
        foreach (HitInfo hit in m_limbHitObjectLists[(int)limb])
        {
            if (m_hitObjList.Contains(hit.obj)) continue;
            Deal(ref attack, hit);
            m_hitObjList.Add(hit.obj);
        }
    }

    private static void Deal(ref AttackParam attack, in HitInfo hit)
    {
        if (hit.obj == null) return;
        attack.targetGenerateCount = hit.obj.GenerateCount;
        (attack.from_pos, attack.hit_pos, attack.to_pos) = (hit.fromPos, hit.hitPos, hit.obj.Transform.Position);
        KyBattleController.NotifyAttack(null, hit.obj, ref attack, null);
    }

    /// <param name="index">a <see cref="HitTrigArea"/></param>
    /// <param name="rate">a factor on the power</param>
    private readonly record struct AttackRate(int index, float rate, int attr);

    /// <param name="timer">seconds until it can be hit again; below 0 it has not been hit</param>
    private readonly record struct HitInfo(KyBattleObject obj, Vector3 fromPos, Vector3 hitPos, float timer = -1);
}
