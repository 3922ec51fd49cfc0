using System.Globalization;

namespace Vandrix;

/// <summary>Shows how much memory the game takes, and how many corners its meshes have.</summary>
public sealed class YbMemoryProfiler : Component
{
    private const int BytesPerMegabyte = 1_048_576;
    private string text = "";
    private int initVtx, vtx;

    protected override void FrameStep()
    {
        long used = MemoryUse.HeapUsed, heap = MemoryUse.HeapSize, allocated = MemoryUse.Allocated, reserved = MemoryUse.Reserved;
        text = string.Format(CultureInfo.InvariantCulture, "mono:{0}/{1} mb({2:f1}%)\ntotal:{3}/{4} mb({5:f1}%)\n{6}",
            used / BytesPerMegabyte,
            heap / BytesPerMegabyte,
            used * 100.0 / heap,
            allocated / BytesPerMegabyte,
            reserved / BytesPerMegabyte,
            allocated * 100.0 / reserved,
            vtx);
    }

    protected override void PanelStep()
    {
        Panels.Label(text);
        if (Panels.Button("unload")) Scenes.UnloadUnusedAssets(isForced: true);
        if (Panels.Button("add stage")) Scenes.LoadAdditive("stage_match_test03");
        if (Panels.Button("vtx")) CountVertices();
    }

    /// <summary>The first time from 0, then from that count.</summary>
    private void CountVertices()
    {
        var stiff = new List<MeshRenderer>();
        var skinned = new List<SkinnedMeshRenderer>();
        SceneObject.FindAll(stiff, includeInactive: true);
        SceneObject.FindAll(skinned, includeInactive: true);
        int sum = stiff.Sum(static r => r.Mesh == null ? 0 : r.Mesh!.Corners.Length)
            + skinned.Sum(static r => r.SharedMesh == null ? 0 : r.SharedMesh!.Corners.Length);
        if (initVtx == 0) (initVtx, vtx) = (sum, 0);
        else vtx = sum - initVtx;
    }
}
