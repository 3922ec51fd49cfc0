namespace Vandrix;

/// <summary>Keeps at hand what scenes for trying battles show and hide.</summary>
public sealed class KyBattleDebugCommon : Singleton<KyBattleDebugCommon>
{
    public SceneObject? m_UiRoot, m_stageRoot, m_DepthClearCamera;
    public RawImage? m_uiDebugFrontImage;
    public List<SceneObject> m_hideUIObjects = [];
    public bool m_isShowSelfSpecialCutin;
}
