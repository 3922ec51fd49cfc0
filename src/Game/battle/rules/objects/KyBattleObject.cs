using battle;

namespace Vandrix;

/// <summary>Everything that takes part in a battle: it has a side, a size, hit points, a queue of received attacks and buffs.</summary>
public partial class KyBattleObject : KyGameBehaviour
{
    [Flags]
    private enum Status { Alive = 1, Hidden = 2, Invincible = 4, DeadReserve = 8, Invisible = 16, VuvudiruStun = 32 }

    public TARGET_TYPE m_Type;

    /// <summary>A hero's is its player's user id; lands have 11 to 15.</summary>
    public int m_Id;
    public int m_Index;

    /// <summary>Its side, see <see cref="EGroupId"/>.</summary>
    public int m_GroupId;

    /// <summary>The side whose colour it wears: only in the lobby another than its own.</summary>
    [NotInTemplate] public int m_GroupColorId;

    [NotInTemplate] public Transform m_transform = null!;
    [NotInTemplate] public float m_height = 1, m_radius = 0.5f, m_dischargeRadius = 0.5f;
    [NotInTemplate] public float m_receivePushRate = 1, m_receivePullRate = 1;

    /// <summary>Seconds of invincibility that are left.</summary>
    [NotInTemplate] public float m_MutekiTimer;

    /// <summary>What waits for the damage pass. None until <see cref="EnableDamageList"/>: such an object takes no damage.</summary>
    [NotInTemplate] public List<AttackParam>? m_receiveAttackList;
    [NotInTemplate] public List<ReservedAttackParam>? m_reservedAttackList;
    [NotInTemplate] public List<KyHeroActionWork> m_heroActionWorks = [];

    /// <summary>The hero is away in its warp jump: invisible, hidden and invincible.</summary>
    [NotInTemplate] public bool IsBM00HS;

    protected int m_hp, m_maxHp;
    private Status m_status;

    /// <summary>How often it has come into this battle.</summary>
    public int GenerateCount { get; set; } = 1;

    public int Id => m_Id;
    public int GroupId => m_GroupId;
    public int GroupColorId => m_GroupColorId;
    public int Hp => m_hp;
    public virtual int MaxHp => m_maxHp;
    public virtual float Height => m_height;
    public virtual float Radius => m_radius;
    public virtual float DischargeRadius => m_dischargeRadius;
    public virtual float HitEffectPosDistRate => 1;
    public virtual float WarpDischargeRadiusRate => 1;
    public float ReceivePushRate => m_receivePushRate;
    public float ReceivePullRate => m_receivePullRate;

    protected override void onAwake()
    {
        timerType = TIMER.OBJ;
        m_transform = Transform;
        CapsuleCollider? capsule = GetComponent<CapsuleCollider>();
        m_height = capsule != null ? capsule.Height : 1;
        m_radius = capsule != null ? capsule.Radius : 0.5f;
        m_dischargeRadius = m_radius;
        SetAlive(true);
    }

    public void EnableDamageList()
    {
        m_receiveAttackList = [];
        m_reservedAttackList = [];
    }

    public void SetObjectInfo(TARGET_TYPE aType, int aId, int aGroupId, int aIndex)
    {
        m_Type = aType;
        m_Id = aId;
        m_GroupId = aGroupId;
        m_GroupColorId = aGroupId;
        m_Index = aIndex;
    }

    public void SetObjectGaugeParam(int aMaxHp)
    {
        m_maxHp = aMaxHp;
        m_hp = aMaxHp;
    }

    protected override void onUpdate()
    {
        m_MutekiTimer = MathF.Max(0, m_MutekiTimer - KyGameTimer.Game.deltaTime);
        PlayPendingBuffVoice();
    }

    /// <param name="aDamage">the hit points that it has just lost</param>
    public virtual void onDamage(int aDamage) { }

    public virtual void ChangeModelLayer(int aLayer) { }

    // Size

    /// <summary>Whether a blow reaches the object when that stands so much higher than the attacker.</summary>
    public virtual bool CheckHeight(float aDistY) => aDistY + 0.05f >= -Height && aDistY <= 1.5f * Height;

    public Vector3 GetHitPosition() =>
        Transform.Position - Transform.Forward * (Radius * HitEffectPosDistRate) + Vector3.UnitY * (Height / 2);

    // Hit points. Running out of them changes no status: dying is the owner's business.

    /// <summary>An object without a maximum takes any value.</summary>
    public void SetHp(int hp) => m_hp = MaxHp > 0 ? Math.Clamp(hp, 0, MaxHp) : hp;

    /// <summary>Changes the maximum alone; hit points above it are lost.</summary>
    public void SetMaxHp(int maxHp)
    {
        m_maxHp = maxHp;
        SetHp(m_hp);
    }

    /// <returns>what was really added</returns>
    public int AddHp(int amount)
    {
        int before = m_hp;
        SetHp((int)Math.Clamp((long)m_hp + amount, int.MinValue, int.MaxValue));
        return m_hp - before;
    }

    public void ResetDamage() => m_hp = MaxHp;
    public float GetRatioHp() => MaxHp > 0 ? (float)m_hp / MaxHp : 0;

    // Status

    public bool IsDead() => !Has(Status.Alive);
    public void SetAlive(bool alive) => Set(Status.Alive, alive);
    public bool IsDeadReserve() => Has(Status.DeadReserve);
    public void SetDeadReserve(bool on) => Set(Status.DeadReserve, on);
    public void ResetDeadReserve() => SetDeadReserve(false);
    public bool IsHide() => IsBM00HS || Has(Status.Hidden);
    public void SetHide(bool on) => Set(Status.Hidden, on);
    public void ResetHide() => SetHide(false);
    public bool IsInvisible() => IsBM00HS || Has(Status.Invisible);
    public void SetInvisible(bool on) => Set(Status.Invisible, on);
    public bool IsVuvudiruStun() => Has(Status.VuvudiruStun);
    public void SetVuvudiruStun(bool on) => Set(Status.VuvudiruStun, on);
    public void SetMuteki(bool aIsMuteki) => Set(Status.Invincible, aIsMuteki);
    public void ResetMuteki() => SetMuteki(false);
    public bool IsMuteki(bool checkMutekiTimer) => IsHide() || IsMutekiNotHide(checkMutekiTimer);

    public bool IsMutekiNotHide(bool checkMutekiTimer) =>
        Has(Status.Invincible) || (checkMutekiTimer && m_MutekiTimer > 0)
            || HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_HERO_ABSOLUTE_GUARD);

    // Attacks

    /// <summary>Queues a copy of the attack; the damage pass of the object's kind resolves it.</summary>
    public void SendAttack(ref AttackParam attack)
    {
        if (KyBattleController.IsAttackReduceObjEnable)
        {
            Vector3 from = attack.from_pos == Vector3.Zero && attack.sender != null ? attack.sender.Transform.Position : attack.from_pos;
            KyBattleUtility.CheckAttackReduceObjByPosition(from, Transform.Position, ref attack);
        }
        if (m_receiveAttackList is null) return;

        // Resolving rewrites the effects, so no two targets may share a list.
        var copy = new AttackParam();
        copy.Clone(ref attack, CloneRule.ALL_COPY);
        m_receiveAttackList.Add(copy);
    }

    public void ReserveAttack(ref AttackParam attack, bool isWeak, bool isMuteki) =>
        m_reservedAttackList?.Add(new ReservedAttackParam { attackParam = attack, isWeak = isWeak, isMuteki = isMuteki });

    private bool Has(Status bit) => (m_status & bit) != 0;
    private void Set(Status bit, bool on) => m_status = on ? m_status | bit : m_status & ~bit;
}
