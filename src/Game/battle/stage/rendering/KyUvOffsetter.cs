/*
 * Steps the texture offset of a material through m_offsetValue, one entry per m_waitTime, once or
 * in a loop. CreationStep settles the property id and the material, and the start routine then
 * shows one offset after another. If a renderer is set, the material is fetched from it again
 * every frame. Quitting and destruction put the first offset back.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Leafs through the parts of a material's picture, as through a flip-book.</summary>
public sealed class KyUvOffsetter : Component
{
    /// <summary>Without a renderer, the material of this name is looked for below the object.</summary>
    public Renderer? m_TargetRenderer;
    public Material? m_mat;
    public matKind m_UseMaterialKind;
    public Vector2[] m_offsetValue = [];

    /// <summary>Seconds for each.</summary>
    public float m_waitTime = 0.5f;
    public bool m_loop;
    public bool m_UseOtherThanMainTex;
    public string m_OtherTexProperty = "";

    private Vector2 m_uv;
    private int m_OtherTexPropertyID;

    /// <summary>The renderer's own copy, or the one that all share.</summary>
    public enum matKind { Instance, Shared }

    private bool IsShared => m_UseMaterialKind == matKind.Shared;
    /// <summary>
    /// The id stays 0 when the switch is on but the property's name is empty; then no offset is
    /// written.
    /// </summary>
    private bool LacksProperty => m_UseOtherThanMainTex && m_OtherTexPropertyID == 0;

    /// <summary>Back to the first part: a shared material outlives the scene.</summary>
    public void ResetTexOffsetValues()
    {
        if (m_mat == null || m_offsetValue.Length == 0) return;
        if (!LacksProperty) Show(m_offsetValue[0]);
        else Log.Warning($"KyUvOffsetter : {m_mat.Name}のマテリアルのUseOtherThanMainTexがONなのにOtherTexProperty{m_OtherTexProperty}が取得できていません");
    }

    protected override void CreationStep()
    {
        if (m_UseOtherThanMainTex && m_OtherTexProperty.Length > 0) m_OtherTexPropertyID = Shader.PropertyId(m_OtherTexProperty);
        if (m_TargetRenderer != null) TakeRenderersMaterial();
        else if (m_mat != null) FindMaterial(m_mat.Name);
    }

    protected override IEnumerator StartRoutineStep()
    {
        var pause = new WaitSeconds(m_waitTime);
        // With three offsets and m_loop the index runs 0, 1, 2, 0; without it, 3 ends the routine.
        // An empty list ends it before the modulo could divide by zero.
        for (int i = 0; i < m_offsetValue.Length && !LacksProperty; i = m_loop ? (i + 1) % m_offsetValue.Length : i + 1)
        {
            // While the renderer's own copy is out of sight only the writing is left out. The
            // index and the pause go on, so the pictures keep their time.
            if (IsShared || (m_TargetRenderer != null && m_TargetRenderer.IsVisible)) Show(m_offsetValue[i]);
            yield return pause;
        }
    }

    protected override void FrameStep() => TakeRenderersMaterial();
    protected override void QuitStep() => ResetTexOffsetValues();
    protected override void DestructionStep() => ResetTexOffsetValues();

    private void TakeRenderersMaterial()
    {
        if (m_TargetRenderer != null) m_mat = IsShared ? m_TargetRenderer.SharedMaterial : m_TargetRenderer.Material;
    }

    private void FindMaterial(string name)
    {
        foreach (Renderer renderer in GetComponentsInChildren<Renderer>())
            foreach (Material? material in IsShared ? renderer.SharedMaterials : renderer.GetMaterialsSafe())
            {
                // The renderer's own copy has " (Instance)" added to its name, so that is cut off
                // before comparing. The first match is taken.
                if (material == null || material.Name.Replace(" (Instance)", "", StringComparison.Ordinal) != name) continue;
                m_mat = material;
                return;
            }
    }

    private void Show(Vector2 offset)
    {
        m_uv = offset;
        if (m_mat == null) return;
        if (m_UseOtherThanMainTex) m_mat.SetTextureOffset(m_OtherTexPropertyID, m_uv);
        else m_mat.MainTextureOffset = m_uv;
    }
}
