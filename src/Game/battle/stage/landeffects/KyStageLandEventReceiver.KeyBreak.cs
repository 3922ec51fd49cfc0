/*
 * Runs the burst of a land's key as a small state machine. BeginKeyBreak loads the two times and
 * sets the flag that lets FrameStep work. FrameStep then goes through Delay, Burst, Hidden and
 * End, at most one step a frame, and clears the flag in End. The pieces are kept in m_pieces
 * between bursts, and the flag object and the land must have been looked up by _onStart before.
 */
namespace Vandrix;

// The key bursts into pieces of the old and the new colour, and is back in the new one after a moment.
public partial class KyStageLandEventReceiver
{
    private bool m_isEmitKeyBreak;
    private KeyBreakStep m_keyBreakStep;

    /// <summary>Seconds until it is hidden, and until it is back.</summary>
    private float m_delayKeyBreak, m_elapsedTimeKeyBreak;
    private SceneObject? m_goFlag;

    /// <summary>They serve for each burst of this key.</summary>
    private PooledEffect? m_pieces;

    private enum KeyBreakStep { Delay, Burst, Hidden, End }

    public KyStageLandFxKeyColor? FxKeyColorLink { get; set; }

    protected override void FrameStep()
    {
        if (!m_isEmitKeyBreak) return;
        float dt = KyGameTimer.Game.deltaTime;
        switch (m_keyBreakStep)
        {
            case KeyBreakStep.Delay:
                m_delayKeyBreak -= dt;
                if (m_delayKeyBreak > 0) return;
                // The flag goes out of sight one frame before the pieces fly, since Burst is
                // handled in the next call.
                YbUtility.SetIsSceneObjectActive(m_goFlag, false);
                m_keyBreakStep = KeyBreakStep.Burst;
                break;
            case KeyBreakStep.Burst:
                Burst();
                // The animator stops only if the key stays hidden for a time. With a duration of 0
                // the step goes straight to End, where ShowKey brings the flag back a frame after
                // the burst.
                if (m_elapsedTimeKeyBreak > 0) SetKeyMoving(false);
                m_keyBreakStep = m_elapsedTimeKeyBreak > 0 ? KeyBreakStep.Hidden : KeyBreakStep.End;
                break;
            case KeyBreakStep.Hidden:
                m_elapsedTimeKeyBreak -= dt;
                if (m_elapsedTimeKeyBreak > 0) return;
                ShowKey();
                m_keyBreakStep = KeyBreakStep.End;
                break;
            default:
                ShowKey();
                m_isEmitKeyBreak = false;
                break;
        }
    }

    private void BeginKeyBreak()
    {
        if (!KyStageLandFxManager.IsValid) return;
        m_delayKeyBreak = KyStageLandFxManager.GetKeyBreakInvisibleDelay();
        m_elapsedTimeKeyBreak = KyStageLandFxManager.GetKeyBreakInvisibleDuration();
        // With no delay the flag is hidden at once instead of in the next FrameStep.
        if (m_elapsedTimeKeyBreak > 0 && m_delayKeyBreak <= 0) YbUtility.SetIsSceneObjectActive(m_goFlag, false);
        // A call during a running burst starts again from Delay with fresh times.
        m_keyBreakStep = KeyBreakStep.Delay;
        m_isEmitKeyBreak = true;
    }

    private void Burst()
    {
        SceneObject pieces = ThrowPieces();
        if (m_stageLandLink != null)
        {
            Paint(pieces, "pt_voxel_before", m_stageLandLink.LastGroupId);
            Paint(pieces, "pt_voxel_after", m_stageLandLink.GroupId);
        }
        // The key takes its new material while its flag is hidden, so the change itself is not
        // seen. Without force, nothing happens if the key already has its group's material.
        if (FxKeyColorLink != null) FxKeyColorLink.UpdateColor(forceUpdate: false);
    }

    private SceneObject ThrowPieces()
    {
        // The last pieces may have been destroyed in the meantime; then a new copy is made below
        // and replaces them in the cache.
        if (m_pieces is { } last && last.SceneObject != null)
        {
            last.SceneObject.SetActive(false);          // the key may burst again while they still fly
            last.Reuse(Transform.Position, Quaternion.Identity);
            return last.SceneObject;
        }
        SceneObject pieces = KyStageLandFxManager.EmitKeyBreak();
        pieces.GetOrAddComponent<AutoDestroyMaterials>();
        pieces.Transform.Position = Transform.Position;
        KyBattle3dRoot.Regist(pieces, true);
        m_pieces = new PooledEffect(pieces, isCached: true);
        return pieces;
    }

    private static void Paint(SceneObject pieces, string name, int groupId)
    {
        foreach (Renderer renderer in pieces.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            // The renderer's name, not the material's, decides whether it gets the old or the new
            // group's colours.
            if (!renderer.Name.Contains(name, StringComparison.Ordinal)) continue;
            foreach (Material? material in renderer.GetMaterialsSafe())
                LandColors.Paint(material, KyStageLandFxManager.GetKeyBreakColorParam(), groupId);
        }
    }

    private void ShowKey()
    {
        SetKeyMoving(true);
        YbUtility.SetIsSceneObjectActive(m_goFlag, true);
    }

    private void SetKeyMoving(bool isMoving)
    {
        if (m_stageLandLink != null) YbUtility.SetComponentEnable(m_stageLandLink.AnimatorLink, isMoving);
    }
}
