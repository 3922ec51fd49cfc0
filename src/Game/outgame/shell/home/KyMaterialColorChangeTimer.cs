/*
 * Changes the outline colour, outline width and render queue of a hero's skinned mesh for a time
 * and then puts them back. Initialize must run before Run, because it finds the renderer and
 * stores the values to return to. Run starts Flash, which waits, changes the material, waits again
 * and calls Reset; isFlashing is true between the change and the Reset.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Gives a hero's ink line another colour and width for a while.</summary>
public sealed class KyMaterialColorChangeTimer : KyHomeHeroComponentBase
{
    private const string InkColor = "_OutlineColor", InkWidth = "_Outline";

    public Color color = Color.White;
    public bool useHSV;

    /// <summary>Hue, saturation and value, each from 0 to 255.</summary>
    public int[] hsvInt = [0, 0, 255];
    public float outLine;
    public int renderQueue;
    public bool disableFog;

    /// <summary>In seconds: the wait before the flash, and its length.</summary>
    public float startTime, endTime;

    private SkinnedMeshRenderer? skinnedMeshrenderer;
    private (Color Color, float Width, int Queue) before;
    private Routine? flash;
    private bool isFlashing;

    public override void Initialize()
    {
        skinnedMeshrenderer = GetComponentInChildren<SkinnedMeshRenderer>();
        Material? material = skinnedMeshrenderer == null ? null : skinnedMeshrenderer.Material;
        if (material != null) before = (material.GetColor(InkColor), material.GetFloat(InkWidth), material.RenderQueue);
    }

    public void Run()
    {
        if (skinnedMeshrenderer == null) return;
        // A second Run drops the first with its pending Reset. The old values are not lost, since
        // they are read only in Initialize and never during a flash.
        StopRoutine(flash);
        flash = StartRoutine(Flash());
    }

    public void Reset()
    {
        isFlashing = false;
        SetInk(before.Color, before.Width, before.Queue);
        SceneLook.Fog = true;
    }

    protected override void DisablingStep()
    {
        StopRoutine(flash);
        // The stopped routine can no longer restore the material. Before the change there is
        // nothing to restore.
        if (isFlashing) Reset();
    }

    private IEnumerator Flash()
    {
        yield return new WaitSeconds(startTime);
        isFlashing = true;
        SetInk(useHSV ? FromHsv() : color, outLine, renderQueue);
        if (disableFog) SceneLook.Fog = false;
        yield return new WaitSeconds(endTime);
        Reset();
    }

    private void SetInk(Color ink, float width, int queue)
    {
        Material? material = skinnedMeshrenderer == null ? null : skinnedMeshrenderer.Material;
        if (material == null) return;
        material.SetColor(InkColor, ink);
        material.SetFloat(InkWidth, width);
        material.RenderQueue = queue;
    }

    private Color FromHsv()
    {
        // Values outside 0 to 255 are clamped, so 300 counts as 255.
        float Share(int index) => Math.Clamp(hsvInt[index], 0, 255) / 255f;
        float Channel(int offset)
        {
            // The hue circle has six sectors, and each channel reads it from its own offset. For
            // 0, 255, 255 the sectors are 5, 3 and 1, which gives 1, 0 and 0: pure red.
            float sector = (offset + Share(0) * 6) % 6;
            return Share(2) * (1 - Share(1) * Math.Clamp(MathF.Min(sector, 4 - sector), 0, 1));
        }
        return new Color(Channel(5), Channel(3), Channel(1));
    }
}
