using System.Collections;

namespace Vandrix;

/// <summary>Lies over the covered picture while a battle loads, with a tip to read, and fades when the picture first opens.</summary>
public sealed class BattleLoadingScreen : Component
{
    public TextLabel m_tip = null!;

    /// <summary>Shown once there is a tip.</summary>
    public SceneObject m_tipRoot = null!;
    public AlphaTween m_fade = null!;

    protected override IEnumerator StartRoutineStep()
    {
        KyBattleManagerBase? manager = KyBattleManagerSwitcher.battleManager;
        while (manager != null && !(manager.CanProcessPacket && !KySceneManager.Instance.IsClosed()))
        {
            if (!m_tipRoot.ActiveSelf && KyBattleGuiAdvice.RandomTip() is { Length: > 0 } tip)
            {
                m_tip.Text = tip;
                m_tipRoot.SetActive(true);
            }
            yield return null;
        }
        m_fade.Finished.Add(() => Destroy(SceneObject));
        m_fade.PlayFromStart();
    }
}
