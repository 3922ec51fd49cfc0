/*
 * Tints the stage's materials and the scene's fog together and brings both back. A state table
 * first waits for the stage, then AwaitStage collects one colour controller for each material it
 * accepts. The static methods work on that list through the single instance and return false when
 * there is none: ExecHeroSkill runs the timed Darken routine, SetColor and RevertColor act at
 * once. The fog has no controller, so its own colour is kept in m_defaultColorFog for as long as
 * m_isFogTinted is set.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Darkens stage and fog for a moment, so that the hero who begins its hero skill stands out.</summary>
public sealed class KyBattleFxStageBaseColor : Singleton<KyBattleFxStageBaseColor>
{
    public Color m_heroSkillColor = Color.Black;
    public float m_heroSkillInDuration = 0.5f, m_heroSkillKeepDuration = 1, m_heroSkillOutDuration = 0.5f;

    private readonly List<KyMaterialColorController> m_materialInfoList = [];
    private readonly YbStateTableTask<EState, EEvent> m_stateTableTask = new(EState.Exception, EState.Ignore);
    private Color m_defaultColorFog;
    private bool m_isFogTinted;

    public enum EState { Exception = 0, WaitStageLoad = 1, Ready = 2, Ignore = 3 }
    public enum EEvent { StageLoadComplete = 0, Rematch = 1, EndBattle = 2 }

    /// <summary>One that is under way begins anew.</summary>
    public static bool ExecHeroSkill()
    {
        if (!IsValid) return false;
        // The old routine stops without reverting. The new one can still find its way back,
        // because the fog's stored colour and the materials' default colours outlive it.
        Instance.StopAllRoutines();
        Instance.StartRoutine(Instance.Darken());
        return true;
    }

    public static bool SetColor(Color aColor)
    {
        if (!IsValid) return false;
        foreach (KyMaterialColorController material in Instance.m_materialInfoList) material.SetColor(aColor);
        Instance.TintFog(1, aColor);
        return true;
    }

    public static bool RevertColor()
    {
        if (!IsValid) return false;
        foreach (KyMaterialColorController material in Instance.m_materialInfoList) material.RevertColor();
        Instance.RevertFog();
        return true;
    }

    public static bool Rematch() => Send(EEvent.Rematch);
    public static bool EndBattle() => Send(EEvent.EndBattle);

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_stateTableTask.RegistStateTransition(EState.WaitStageLoad, EEvent.StageLoadComplete, EState.Ready);
        m_stateTableTask.RegistStateTask(EState.WaitStageLoad, null, null, AwaitStage, null);
        m_stateTableTask.SetInitialState(EState.WaitStageLoad);
    }

    protected override void FrameStep() => m_stateTableTask.Update(KyGameTimer.Game.deltaTime);

    protected override void DestructionStep()
    {
        base.DestructionStep();
        foreach (KyMaterialColorController material in m_materialInfoList) material.Dispose();
        m_materialInfoList.Clear();
        m_stateTableTask.Dispose();
        // The fog belongs to the scene and would keep its tint if this object went away in the
        // middle of a blend.
        RevertFog();
    }

    /// <summary>
    /// The result tells whether an instance was there to receive the event, not whether its state
    /// changed.
    /// </summary>
    private static bool Send(EEvent happening)
    {
        if (IsValid) Instance.m_stateTableTask.TransitionState(happening);
        return IsValid;
    }

    private void AwaitStage(float dt)
    {
        // Until the stage is ready this returns and is tried again. The transition at the end
        // leaves the waiting state, so the binding is done once.
        if (!KyBattleController.IsReadyStage()) return;
        BindBelow("StageRoot");
        BindBelow("LandList");
        m_stateTableTask.TransitionState(EEvent.StageLoadComplete);
    }

    private void BindBelow(string rootName)
    {
        SceneObject? root = SceneObject.Find(rootName);
        if (root == null) return;
        // Inactive renderers are included, so that parts shown later are tinted too.
        foreach (Renderer renderer in root.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            // The lands' lights tell their owners, and are recoloured by them at any moment.
            if (renderer.GetComponentInParent<KyStageLand>(includeInactive: true) != null && !IsLit(renderer)) continue;
            foreach (Material? material in renderer.SharedMaterials) Bind(renderer, material);
        }
    }

    private static bool IsLit(Renderer renderer) => renderer.SharedMaterial != null && renderer.SharedMaterial.HasProperty("_SColor");

    private void Bind(Renderer renderer, Material? material)
    {
        // Renderers often share a material, and one controller for it is enough.
        if (m_materialInfoList.Exists(known => known.MaterialLink == material)) return;
        var control = new KyMaterialColorController { RendererLink = renderer };
        // Only controllers that accept their material join the list and are disposed with it at
        // the end. A refused one has to be disposed here.
        if (control.SetMaterial(material, false, null)) m_materialInfoList.Add(control);
        else control.Dispose();
    }

    private IEnumerator Darken()
    {
        yield return null;
        // Copied once, so that a change of m_heroSkillColor does not alter a blend under way.
        Color target = m_heroSkillColor;
        // Takes the present colour as default only where the material is not tinted. Otherwise a
        // restart halfway would make the darkened colour the one to return to.
        foreach (KyMaterialColorController material in m_materialInfoList)
            if (material.IsDefaultColor) material.DefaultColor = material.GetColor();
        yield return TimedBlend.Run(m_heroSkillInDuration, ratio => Blend(ratio, target));
        yield return new WaitSeconds(m_heroSkillKeepDuration);
        // Runs the same blend backwards: a ratio of 0.25 gives 0.75 of the target colour.
        yield return TimedBlend.Run(m_heroSkillOutDuration, ratio => Blend(1 - ratio, target));
        RevertColor();
    }

    private void Blend(float ratio, Color target)
    {
        // The alpha stays that of the material, so darkening does not change how transparent it
        // is.
        foreach (KyMaterialColorController material in m_materialInfoList)
            material.SetLerpColor(ratio, target with { A = material.DefaultColor.A }, aIsForward: true);
        TintFog(ratio, target);
    }

    private void TintFog(float ratio, Color target)
    {
        // Only the first tint stores the fog's colour. Later calls would read a colour that is
        // already mixed.
        if (!m_isFogTinted) m_defaultColorFog = SceneLook.FogColor;
        m_isFogTinted = true;
        SceneLook.FogColor = Color.Lerp(m_defaultColorFog, target, ratio);
    }

    private void RevertFog()
    {
        if (m_isFogTinted) SceneLook.FogColor = m_defaultColorFog;
        m_isFogTinted = false;
    }
}
