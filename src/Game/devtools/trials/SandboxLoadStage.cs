/*
 * Loads a default stage at the start and then draws a button that unfolds into a list of stages.
 * Picking one unloads the stage opened before, loads the new one additively and folds the list
 * again. The name kept by Open links one choice to the next.
 */
namespace Vandrix;

/// <summary>Opens the test stages one after another, beside the scene that it is in.</summary>
public sealed class SandboxLoadStage : Component
{
    public enum EState { None, ViewList }

    public string DefaultStage = KySceneNameDefine.stage_match_test00;
    public Light? TempLight;
    public bool IsAutoDisable;
    private EState m_state;
    private string m_beforeLevel = "";

    protected override void StartStep()
    {
        if (DefaultStage.Length > 0) Open(DefaultStage);
        if (TempLight != null) TempLight.Enabled = false;
        if (IsAutoDisable) Enabled = false;
    }

    protected override void PanelStep()
    {
        if (m_state == EState.None)
        {
            if (Panels.Button("Stage List")) m_state = EState.ViewList;
            return;
        }
        foreach (string stage in KySceneNameDefine.SceneNameList)
        {
            if (!stage.StartsWith("stage", StringComparison.Ordinal) || !Panels.Button(stage)) continue;
            // Empty until the first Open, when there is no earlier stage to unload.
            if (m_beforeLevel.Length > 0) Scenes.Unload(m_beforeLevel);
            Open(stage);
            m_state = EState.None;
        }
    }

    private void Open(string stage)
    {
        Scenes.LoadAdditive(stage);
        m_beforeLevel = stage;
    }
}
