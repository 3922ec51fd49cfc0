/*
 * Finds the target of a dive and touches enemies during a dive through the air. TakeOff starts
 * m_searchStartTimer, UpdateSearch opens the box when it runs out, and Found takes the first
 * fitting target, closes the box and starts the Assault. EnableAttackArea then switches on the
 * ball if the target is in the air. Both volumes hang on the hero, are made at first use, are
 * switched on and off from then on, and go in Dispose.
 */
namespace Vandrix;

// The box in which the glider looks for an enemy, and the ball with which it strikes one in the air.
public sealed partial class KyHeroAction3DWireGear
{
    /// <summary>The box reaches from 2 above the hero far down.</summary>
    private const float SearchHeight = 50, SearchCentreY = -23, ShortestSearch = 0.01f;

    private SceneObject? m_searchArea, m_attackArea;
    private float m_searchStartTime, m_searchEndTime, m_searchStartTimer, m_searchTimer;
    private bool m_isSearch, m_isAttack;

    private float m_searchRangeWidth => Record.area_param2;
    private float m_searchStartRange => Record.area_param3;
    private float m_searchEndRange => Record.area_length_min;
    private float m_searchDistance => m_skillParamGrowth.Skill02Param01;
    private float m_searchRangeDistance => m_skillParamGrowth.Skill02Param02;
    private float m_searchEndHeight => m_skillParamGrowth.Skill02Param03;
    private float m_attackRangeAir => m_airStrike.Growth.SkillParamLink!.area_length_min;

    public override void Dispose()
    {
        EngineObject.Destroy(m_searchArea);
        EngineObject.Destroy(m_attackArea);
        base.Dispose();
    }

    /// <summary>The search lasts from when the box's near edge reaches the start of the range until its far edge reaches the end.</summary>
    private void InitializeSearch()
    {
        float speed = m_forcePowner * MathF.Cos(m_angle * Maths.DegreesToRadians);
        // The near edge is half the box's depth before its centre. With force 20 at 60 degrees the
        // speed over ground is 10; a start range of 10, a distance of 6 and a depth of 4 give (10
        // - 6 + 2) / 10 = 0.6 seconds. The lower bound keeps the timer above 0, without which
        // UpdateSearch would never start the search.
        m_searchStartTime = MathF.Max(ShortestSearch, (m_searchStartRange - m_searchDistance + m_searchRangeDistance / 2) / speed);
        // This is a duration, so the end range is counted from the start range, not from the
        // hero's take-off.
        m_searchEndTime = MathF.Max(ShortestSearch, (m_searchEndRange - m_searchRangeDistance) / speed);
    }

    private void UpdateSearch(float dt)
    {
        if (!m_isSearch)
        {
            // The timer is counted down inside the condition and passes 0 once, so there is one
            // search for each take-off.
            if (m_isTakeOff && m_searchStartTimer > 0 && (m_searchStartTimer -= dt) <= 0) StartSearch();
            return;
        }
        m_searchArea!.SetActive(Hero.IsHeroActionAfter());
        m_searchTimer += dt;
        // During a thrust the ground does not count, or a take-off from low ground could end the
        // search at once.
        bool isLow = !m_isInjection && Physics.RayCast(Position, -Vector3.UnitY, out _, m_searchEndHeight, LayerFlag.BG);
        if (isLow || m_searchTimer > m_searchEndTime) EndSerarch();
    }

    private void StartSearch()
    {
        if (!IsManual) return;
        m_searchTimer = 0;
        m_isSearch = true;
        if (m_searchArea == null)
        {
            var box = CreateArea<BoxCollider>("HeroActionSearch", IsPrey, Found);
            box.Size = new Vector3(m_searchRangeWidth, SearchHeight, m_searchRangeDistance);
            box.Center = new Vector3(0, SearchCentreY, m_searchDistance);
            m_searchArea = box.SceneObject;
        }
        m_searchArea.SetActive(true);
    }

    private void EndSerarch()
    {
        m_isSearch = false;
        if (m_searchArea != null) m_searchArea.SetActive(false);
    }

    private void EnableAttackArea()
    {
        // Set for a dive to the ground too, which needs no ball: its targets come from
        // SendSkillInternal.
        m_isAttack = true;
        if (!m_isTargetAir) return;
        if (m_attackArea == null)
        {
            var ball = CreateArea<SphereCollider>("HeroActionAttack", IsPresentEnemy, Attack);
            ball.Radius = m_attackRangeAir;
            m_attackArea = ball.SceneObject;
        }
        m_attackArea.SetActive(true);
    }

    private void DesiableAttackArea()
    {
        m_isAttack = false;
        if (m_attackArea != null) m_attackArea.SetActive(false);
    }

    private T CreateArea<T>(string name, Predicate<KyBattleObject> admits, Action<KyBattleObject> onEnter) where T : Collider
    {
        var area = new SceneObject(name) { Layer = LayerId.Attack };
        area.Transform.SetParent(Hero.Transform, keepWorldPlacement: false);
        // The callbacks are set before the collider exists, so no entry can meet them while they
        // are still null.
        area.AddComponent<Ky3DWireGearHitArea>().Initialize(admits, onEnter);
        var volume = area.AddComponent<T>();
        volume.IsTrigger = true;
        return volume;
    }

    private bool IsPresentEnemy(KyBattleObject target) => target.GroupId != Hero.GroupId
        && (target is KyLobbyReactObject || (target is KyBattleHero && !target.IsDead() && !target.IsHide()));

    /// <summary>An enemy that is not above the hero, with no wall between them.</summary>
    private bool IsPrey(KyBattleObject target)
    {
        Vector3 way = target.Transform.Position - Position;
        if (!IsPresentEnemy(target) || way.Y > 0) return false;
        // The ray starts 0.1 behind the hero and 0.5 up, and is 0.1 longer to make up for it: 10.1
        // for a target 10 away.
        Vector3 eye = Position - Hero.Transform.Forward * 0.1f + Vector3.UnitY * 0.5f;
        return !Physics.RayCast(eye, way.Normalized(), out _, way.Length() + 0.1f, LayerFlag.DefaultAndStageCollider);
    }

    private void Found(KyBattleObject target)
    {
        // Several targets may enter together; the first to pass ends the search, and the rest stop
        // here. An invisible or stunned one leaves it running.
        if (!m_isSearch || target.IsInvisible() || target.IsVuvudiruStun()) return;
        EndSerarch();
        if (m_gravityState == GravityState.GravityNomal || !Hero.IsHeroActionAfter()) return;
        // The cast holds because IsPresentEnemy admits only these two types.
        bool isGrounded = target is KyBattleHero hero ? hero.IsGround() : ((KyLobbyReactObject)target).IsGround();
        int attr = (int)(isGrounded ? ATTR_3DWire.Ground : ATTR_3DWire.Air);
        // The dive aims two hero radii short of the target, so as not to end inside it.
        Vector3 point = target.Transform.Position - Hero.Transform.Forward * (2 * Hero.Radius);
        Assault(attr, point);
        TellCopies(Position, point, 0, attr, target.m_Id, (int)target.m_Type);
    }
}
