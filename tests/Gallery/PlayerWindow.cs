/*
 * Shows one player and answers with true to follow him or false to stop. BeforeOpen fills the
 * window for each player. Follow answers at once, while Unfollow goes through a question first;
 * both ways end in Answer, which hands over the result and closes.
 */
using System.Reactive.Linq;
using Main.Windows;

namespace Gallery;

/// <summary>One player; the answer is whether he is followed from now on.</summary>
public sealed class PlayerWindow : BaseWindowCallback<Player, bool>
{
    public TextLabel Name_ = null!;
    public TextLabel Place = null!;
    public Button Follow = null!;
    public Button Unfollow = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Follow.Click.Add(() => Answer(true));
        Unfollow.Click.Add(Ask);
        // The window registers itself first and hides afterwards, so that Show can find it by its
        // type.
        WindowsManager.Instance.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Player item)
    {
        Name_.Text = item.Name;
        Place.Text = Numbers.Place(item.Number);
        // Just one of the two buttons takes touches, so the answer is always a change.
        Follow.Interactable = !item.IsFollowed;
        Unfollow.Interactable = item.IsFollowed;
    }

    private void Answer(bool isFollowed)
    {
        DoSubmitDelegate(isFollowed);
        Close();
    }

    /// <summary>What is lost is asked for once more.</summary>
    private void Ask() => CommonDialogManager.Instance.ShowDialogAsObservable("UNFOLLOW", dialog =>
    {
        dialog.TitleText = "取消關注";
        dialog.BodyText = "不再看到這位玩家的動態。\n要取消關注嗎？";
        dialog.AddButton("保留", 0, true);
        dialog.AddButton("取消關注", 1, false);
    }, -1, null).SelectMany(static dialog => dialog.OnReturnAsObservable()).Subscribe(answer =>
    {
        // 1 is the value of the second button above; any other answer leaves the window open and
        // the player followed.
        if (answer == 1) Answer(false);
    });
}
