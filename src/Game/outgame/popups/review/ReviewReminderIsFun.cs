namespace Main.Windows;

/// <summary>Asks whether the game is fun.</summary>
public sealed class ReviewReminderIsFun : ReviewDialog
{
    /// <summary>Whatever closes the dialog but its yes counts as a no.</summary>
    public IObservable<bool> OpenAsObservable() => Ask();
}
