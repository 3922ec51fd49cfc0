using System.Collections;

namespace Vandrix;

/// <summary>Brings in what one builds with when the builder stands on the stage. Before that nothing of it is seen or reacts.</summary>
public sealed class BuildingTools : Component
{
    public CanvasGroup m_group = null!;

    protected override void CreationStep() => Show(false);

    protected override IEnumerator StartRoutineStep()
    {
        while (KyBattleManagerSwitcher.battleManager is not KyBattleManagerStageMaker { IsGameStarted: true }) yield return null;
        Show(true);
    }

    private void Show(bool isShown)
    {
        m_group.Alpha = isShown ? 1 : 0;
        m_group.Interactable = m_group.BlocksTouches = isShown;
    }
}
