namespace Main;

/// <summary>Shows an invited player the stage.</summary>
public sealed class UrlSchemeInviteStageMakerController : UrlSchemeInviteController<Events.DetectionInviteStageMaker>
{
    protected override bool IsPending => InviteStageMaker.CanInvoke;

    public override void Invoke()
    {
        if (CanInvoke && KyStageMakerViewManager.IsValid)
            KyStageMakerViewManager.Instance.ShowPublishedStage(InviteStageMaker.StageId, InviteStageMaker.CompleteInvite);
        else InviteStageMaker.CompleteInvite();
    }
}
