/*
 * Picks a layer for the object each frame and applies it down its hierarchy. The starting layer
 * holds in a replay in AR, while hero or cameras are missing, and while the player's camera
 * follows the hero; otherwise it is the cut-in or the hidden layer.
 */
namespace Vandrix;

/// <summary>An effect that shows only to the camera that follows its hero, and in that hero's cut-in.</summary>
public sealed class KyBattleFxCutInEffect : Component
{
    private const int m_LayerCutIn = LayerId.CutIn, m_LayerHide = LayerId.HideArea;

    private KyBattleHeroControl? m_Owner;
    private int m_LayerOrg;

    protected override void CreationStep() => m_LayerOrg = SceneObject.Layer;
    /// <summary>
    /// Forgetting the hero makes ChooseLayer search the parents again, so an effect enabled under
    /// another hero follows that one.
    /// </summary>
    protected override void EnablingStep() => m_Owner = null;
    protected override void FrameStep() => YbUtility.ChangeLayerRecursivly(SceneObject, ChooseLayer());

    private static bool IsOn(Component? camera) => camera != null && camera.Enabled;

    private int ChooseLayer()
    {
        if (KyBattleController.IsARReplay()) return m_LayerOrg;
        if (m_Owner == null) m_Owner = GetComponentInParent<KyBattleHeroControl>();
        KyCameraManager? cameras = EffectView.Cameras;
        if (m_Owner == null || cameras == null) return m_LayerOrg;
        Transform hero = m_Owner.Transform;
        bool isAway = IsOn(cameras.m_OverheadCamera) || IsOn(cameras.m_LiveCamera) || cameras.m_PlayerCamera.Target != hero;
        if (!isAway) return m_LayerOrg;
        return cameras.m_CutinCamera != null && cameras.m_CutinCamera.Target == hero ? m_LayerCutIn : m_LayerHide;
    }
}
