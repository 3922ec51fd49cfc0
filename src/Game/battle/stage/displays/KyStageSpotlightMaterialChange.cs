namespace Vandrix;

/// <summary>Gives the lamps above five lands the colours of their owners.</summary>
public sealed class KyStageSpotlightMaterialChange : Component
{
    private const int Count = 5;

    /// <summary>With any other number of them nothing happens.</summary>
    public StageSpotlight[] stageSpotlightArray = [];

    /// <summary>For a free land, and for the teams.</summary>
    public Material? changeMaterialOran, changeMaterialBlue, changeMaterialRed;

    private readonly int?[] m_shownGroups = new int?[Count];

    public void ChangeMaterial(int groupId, int idx)
    {
        Material? material = (EGroupId)groupId switch
        {
            EGroupId.Blue => changeMaterialBlue,
            EGroupId.Red => changeMaterialRed,
            _ => changeMaterialOran,
        };
        foreach (Renderer? lamp in stageSpotlightArray[idx].spotlightMeshArray)
            if (lamp != null) lamp.SharedMaterial = material;
    }

    protected override void FrameStep()
    {
        if (stageSpotlightArray.Length != Count) return;
        for (int i = 0; i < Count; i++)
        {
            KyStageLand? land = stageSpotlightArray[i].stageLand;
            if (land == null || land.CompleteGroupId == m_shownGroups[i]) continue;
            m_shownGroups[i] = land.CompleteGroupId;
            ChangeMaterial(land.CompleteGroupId, i);
        }
    }

    /// <summary>A land and its lamps.</summary>
    [TemplateRecord]
    public sealed class StageSpotlight
    {
        public KyStageLand? stageLand;
        public Renderer?[] spotlightMeshArray = [];
    }
}
