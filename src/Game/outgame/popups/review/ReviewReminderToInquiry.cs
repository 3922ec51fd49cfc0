using System.Reactive;

namespace Main.Windows;

/// <summary>Invites the player to tell the support what is wrong.</summary>
public sealed class ReviewReminderToInquiry : ReviewDialog
{
    public IObservable<Unit> OpenAsObservable() => Ask().AsUnit();

    protected override void Accept() => MainUtility.OpenInquiry();
}
