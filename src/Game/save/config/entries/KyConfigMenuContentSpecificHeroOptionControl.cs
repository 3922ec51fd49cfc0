using Main;

namespace Vandrix;

/// <summary>
/// An option that only one hero has: its row is shown while that is the player's hero. The value lives on the hero and is not saved.
/// </summary>
public sealed class KyConfigMenuContentSpecificHeroOptionControl : Component
{
    public TextLabel specificOptionStatus = null!;

    /// <summary>The option's row. It is not this component's object, which must stay active.</summary>
    public SceneObject specificContent = null!;
    public int specificHeroID;
    private Main.World.Hero? homeHero;
    private KyBattleHeroControl? battleHero;

    /// <summary>The player steers a hero of his own choice.</summary>
    private static bool IsInOwnBattle =>
        KyBattleController.IsValid
            && (KyBattleController.IsSingle()
                || KyBattleController.IsMulti()
                || KyBattleController.IsTrial()
                || KyBattleController.IsLobby());

    public void OnSetSpecificOption()
    {
        if (MainControl.IsValid && homeHero is not null) homeHero.menuContentSpecificHeroOption ^= true;
        else if (KyBattleController.IsValid && battleHero != null) battleHero.MenuContentSpecificHeroOption ^= true;
        Show();
    }

    protected override void CreationStep() => specificContent.SetActive(false);

    protected override void FrameStep()
    {
        if (homeHero is not null || battleHero != null) Show();
        else if (MainControl.IsValid) homeHero = MainControl.Instance.heroManager.currentHomeHero;
        else if (IsInOwnBattle) battleHero = KyBattleController.GetManualPlayer();
    }

    private void Show()
    {
        bool? option = null;
        if (MainControl.IsValid)
        {
            if (homeHero?.loadedHeroId == specificHeroID) option = homeHero.menuContentSpecificHeroOption;
        }
        else if (IsInOwnBattle && battleHero != null && battleHero.HeroId == specificHeroID)
            option = battleHero.MenuContentSpecificHeroOption;
        if (specificContent.ActiveSelf != option.HasValue) specificContent.SetActive(option.HasValue);
        if (option is { } isOn) ConfigRows.ShowFlag(specificOptionStatus, isOn);
    }
}
