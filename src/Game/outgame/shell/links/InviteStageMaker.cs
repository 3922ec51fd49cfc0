/*
 * Keeps the number of a stage named by a link until CompleteInvite, and announces it with
 * DetectionInviteStageMaker. int.MinValue stands for none.
 */
using UrlScheme;

namespace Main;

/// <summary>The invitation to a published stage that waits to be followed. It outlives scenes.</summary>
public static class InviteStageMaker
{
    public static int StageId { get; private set; } = int.MinValue;
    public static bool CanInvoke => StageId > 0;

    public static void CompleteInvite() => StageId = int.MinValue;
    public static string BuildSchemeData(int stageId) => $"StageId={stageId}";

    public static void Process(UrlSchemeReceiver.ParsedData link)
    {
        // While a room invitation waits, the link is dropped, just as InviteBattle drops its own
        // while a stage waits.
        if (link.Type != nameof(InviteStageMaker) || !link.Data.ContainsKey("StageId") || InviteBattle.CanInvoke) return;
        StageId = link.GetNumber("StageId") ?? int.MinValue;
        MessageBroker.Default.Publish(Events.DetectionInviteStageMaker.Get(StageId));
    }
}
