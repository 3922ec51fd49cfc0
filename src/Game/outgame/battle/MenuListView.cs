/*
 * Adds two flags and a menu destination to the shared content view.
 */
namespace Main.Battle;

/// <summary>The menu of battles.</summary>
public sealed class MenuListView : Common.MainContentView
{
    public bool isShowIdroom, isReturnFromBattle;
    public KyGameStatus.EMenuDestination menuDestination;
}
