namespace Vandrix;

/// <summary>Shows whose a land is and how far it reaches: dots on its ground, and the colour of the circle around them.</summary>
public sealed class KyStageLandAreaFx : Component
{
    private static readonly int s_cutoff = Shader.PropertyId("_Cutoff");

    /// <summary>Of the dots: a plate of 1 by 1, of which the material shows a disc.</summary>
    [TemplateField(Required = true)] public Renderer m_renderer = null!;

    private readonly KyMaterialColorControlBloomNonBloom m_circleColorParamControl = new(), m_dotColorParamControl = new();
    private KyStageLand? m_landLink;
    private Material? m_material, m_matLandArea;
    private int m_lastTeamSide;
    private float m_maxAreaSize;

    private int Owner => m_landLink == null ? (int)EGroupId.Free : m_landLink.GroupId;

    /// <param name="aMat">of the dots; it is this component's from now on</param>
    public void SetLand(KyStageLand aLand, Material aMat,
        KyStageLandFxKeyColorParam aAreaCircleColorParamBloom, KyStageLandFxKeyColorParam aAreaCircleColorParamNonBloom,
        KyStageLandFxKeyColorParam aAreaDotColorParamBloom, KyStageLandFxKeyColorParam aAreaDotColorParamNonBloom)
    {
        m_landLink = aLand;
        m_renderer.Material = m_material = aMat;
        aMat.SetFloat(s_cutoff, 0.1f);
        m_renderer.SceneObject.SetActive(false);
        m_maxAreaSize = FitToGrid(m_renderer, aMat, aLand.MaxAreaSize);
        m_dotColorParamControl.SetupParam(aAreaDotColorParamBloom, aAreaDotColorParamNonBloom, _ => PaintDots());
        m_dotColorParamControl.ForceUpdate();
        m_matLandArea = TakeCircle(aLand.SceneObject);
        m_circleColorParamControl.SetupParam(aAreaCircleColorParamBloom, aAreaCircleColorParamNonBloom, _ => PaintCircle());
        m_circleColorParamControl.ForceUpdate();
    }

    protected override void FrameStep()
    {
        if (m_landLink == null || !KyBattlePlayerManager.IsBattlePlayerOwnerSetted()) return;
        if (m_landLink.CompleteGroupId != m_lastTeamSide)
        {
            PaintDots();
            PaintCircle();
            m_lastTeamSide = m_landLink.CompleteGroupId;
        }
        m_renderer.SceneObject.SetActive(m_lastTeamSide != (int)EGroupId.Free);
        float part = Math.Clamp(m_landLink.AreaSize / m_maxAreaSize, 0.01f, 0.99f);
        m_material!.SetFloat(s_cutoff, part < 0.5f ? part - 0.05f : part);
    }

    protected override void DestructionStep()
    {
        Destroy(m_matLandArea);
        Destroy(m_material);
        m_circleColorParamControl.Dispose();
        m_dotColorParamControl.Dispose();
    }

    /// <summary>The circle is a picture on a canvas or any renderer; it gets a material of its own.</summary>
    private static Material? TakeCircle(SceneObject land)
    {
        SceneObject? area = YbUtility.GetSceneObjectByName(YbUtility.GetSceneObjectByName(land, "Target"), "Area");
        Renderer? renderer = YbUtility.GetChildrenOfName<Renderer>(area, "Image");
        if (renderer != null) return renderer.Material;
        Image? image = YbUtility.GetChildrenOfName<Image>(area, "Image");
        return image == null || image.Material == null ? null : image.Material = new Material(image.Material);
    }

    /// <summary>Makes the plate as many whole squares of the ground wide as a land of this radius needs.</summary>
    /// <returns>how far the plate shows the land</returns>
    internal static float FitToGrid(Renderer plate, Material dots, float radius)
    {
        float gridSize = KyBattleController.StageManager!.GetGroundGridSize();
        int squares = (int)MathF.Ceiling(radius * 2 / gridSize);
        plate.Transform.LocalScale = new Vector3(gridSize * squares);
        dots.MainTextureScale = new Vector2(squares);
        if (squares % 2 == 1) dots.MainTextureOffset = new Vector2(0.5f);
        return gridSize * squares * 0.5f * 0.99f;
    }

    private void PaintDots() => LandColors.Paint(m_material, m_dotColorParamControl.CurrentColorParam, Owner);
    private void PaintCircle() => LandColors.Paint(m_matLandArea, m_circleColorParamControl.CurrentColorParam, Owner);
}
