using System.Collections;

namespace Vandrix;

/// <summary>A face that is a flip-book: each second it shows the next cell of its sheet, column by column.</summary>
public sealed class KyHeroFaceTextureAnimation : YbComponent
{
    private const string TARGET_MAT_NAME = "face_anim (Instance)";

    public float m_offsetStepX = 0.25f, m_offsetStepY = 0.25f;

    /// <summary>The cells of each column.</summary>
    public int[] m_numYList = [8, 8, 4, 4];

    private Material? m_material;

    protected override void _onStart()
    {
        foreach (Renderer renderer in GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            // Asking for them has made them the renderer's own.
            m_material = Array.Find(renderer.Materials, static material => material != null && material.Name == TARGET_MAT_NAME);
            if (m_material == null) continue;
            StartRoutine(TurnPages(m_material));
            return;
        }
    }

    protected override void _onDestroy() => DestroyNow(m_material);

    private IEnumerator TurnPages(Material material)
    {
        yield return null;
        if (m_offsetStepX <= 0 || m_offsetStepY <= 0) yield break;
        int columns = Math.Min((int)(1 / m_offsetStepX), m_numYList.Length);
        var second = new WaitSeconds(1);
        for (int x = 0; columns > 0; x = (x + 1) % columns)
            for (int y = 0; y < Math.Max(1, m_numYList[x]); y++)
            {
                material.MainTextureOffset = new Vector2(m_offsetStepX * x, -m_offsetStepY * y);
                yield return second;
            }
    }
}
