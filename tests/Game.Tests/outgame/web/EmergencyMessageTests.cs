/*
 * Checks when EmergencyMessageWindow wants to show a message, given the one saved last. Message 12
 * is saved with a time in the past, after the master data is ready.
 */
using Main.Windows;
using Network.WebSocket;

namespace Game.Tests;

public sealed class EmergencyMessageTests
{
    /// <summary>
    /// Id 13 is new and always shown. Id 12 needs Repeats and a full hour: 59 minutes are too few,
    /// 60 are enough.
    /// </summary>
    [TestCase(13, false, 0, true)]
    [TestCase(12, false, 600, false)]
    [TestCase(12, true, 59, false)]
    [TestCase(12, true, 60, true)]
    public void A_message_is_shown_when_it_is_new_or_repeats_after_an_hour(int id, bool repeats, int minutesAgo, bool isShown)
    {
        using var folder = new SaveFolder();
        using var content = new ContentStage();
        content.PublishBuilt();
        new SceneObject("Parameters").AddComponent<KyMasterDataAll>();
        content.Stage.Until(static () => KyMasterDataAll.Instance.IsReady(), "the parameters are there");
        DateTime then = ServerDateTime.Now().AddMinutes(-minutesAgo);
        KySave.SaveEmergencyMessageInfo(new() { messageId = 12, Repeats = repeats, DateTime = then });
        Assert.That(EmergencyMessageWindow.NeedToDiaplay(id), Is.EqualTo(isShown));
    }
}
