namespace Vandrix;

/// <summary>Sends heroes, and what chases them, to another such area.</summary>
public sealed class KyStageWarpArea : Component
{
    public int m_AreaId, m_DestinationId;

    /// <summary>What was seen inside in this step of physics, and what in the one before.</summary>
    private readonly List<SceneObject> m_enterWork = [], m_enteredObjList = [];
    private int m_SourceId;

    public int AreaId => m_AreaId;
    public int DestinationId => m_DestinationId;

    /// <summary>The area that sends here.</summary>
    public int SourceId { get => m_SourceId; set => m_SourceId = value; }

    /// <returns>whether it has just come</returns>
    public bool OnEnter(SceneObject aObj)
    {
        if (!m_enterWork.Contains(aObj)) m_enterWork.Add(aObj);
        return !IsEntered(aObj);
    }

    public bool IsEntered(SceneObject aObj) => m_enteredObjList.Contains(aObj);

    /// <summary>The same, or it has come in this very step.</summary>
    public bool IsInside(SceneObject aObj) => m_enterWork.Contains(aObj) || IsEntered(aObj);

    /// <summary>Here and at the destination.</summary>
    public void ShowEffect() => ShowEffect(KyBattleController.GetWarpArea(m_DestinationId));

    public void ShowEffect(KyStageWarpArea? aOther)
    {
        if (aOther == null) return;
        Flash();
        aOther.Flash();
    }

    protected override void StartStep()
    {
        SceneObject.Layer = LayerId.BattleArea;
        SceneObject.Tag = "BattleArea/WarpArea";
    }

    protected override void FixedStep()
    {
        m_enteredObjList.Clear();
        m_enteredObjList.AddRange(m_enterWork);
        m_enterWork.Clear();
    }

    /// <summary>Another client's hero is warped there; here it only shows, on arrival.</summary>
    protected override void TriggerEnterStep(Collider other)
    {
        KyBattleHeroControl? hero = other.SceneObject.Layer == LayerId.BattleObj ? other.GetComponent<KyBattleHeroControl>() : null;
        if (hero == null || hero.IsLocalPlayer || !hero.CanAreaWarp()) return;
        OnEnter(hero.SceneObject);
        KyStageWarpArea? source = KyBattleController.GetWarpArea(m_SourceId);
        if (source != null && source.IsEntered(hero.SceneObject)) ShowEffect(source);
    }

    protected override void TriggerStayStep(Collider other)
    {
        // What chases heroes has its body on a layer on which it meets the ground alone.
        if (other.SceneObject.Layer is not (LayerId.BattleObj or LayerId.StageColliderNoHitHero)) return;
        KyBattleHeroControl? hero = other.GetComponent<KyBattleHeroControl>();
        if (hero == null) SendOn(other.GetComponentInParent<KyBattleSkillTracking>());
        else if (hero.CanAreaWarp() && OnEnter(hero.SceneObject) && hero.IsLocalPlayer)
        {
            hero.AreaWarp(m_DestinationId);
            ShowEffect();
        }
    }

    private void SendOn(KyBattleSkillTracking? chaser)
    {
        KyStageWarpArea? destination = KyBattleController.GetWarpArea(m_DestinationId);
        if (chaser == null || !OnEnter(chaser.SceneObject) || destination == null) return;
        destination.OnEnter(chaser.SceneObject);        // or that one would send it straight back
        chaser.Warp(destination.Transform.Position);
    }

    private void Flash()
    {
        KyBattleFactory.CreateEffect(
            "fx_st16_warp01", Vector3.Zero, Quaternion.Identity, Vector3.One, 1, Transform, aIsLocal: true, selfManage: true);
        KyAudioManager.PlaySe3D("se_game_warparea_stage00", Transform.Position);
    }
}
