/*
 * Checks the life of dialogs made from named templates: shown, closed by a tap, kept hidden and
 * used again, and dropped when their canvas is destroyed. Template builds what Dialog.AddTemplate
 * registers, and Show takes a dialog by that name and opens it. The template must be added before
 * the first Show, since Take throws when the name is unknown.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class DialogTests
{
    private static readonly Vector2 s_middle = new(540, 960);

    /// <summary>
    /// The default button lies in the middle, so a tap at s_middle closes whichever dialog is on
    /// top.
    /// </summary>
    private static Dialog Template(Canvas canvas)
    {
        Dialog template = Screens.Add<Dialog>(canvas, 400, 300, "Confirm");
        template.SceneObject.AddComponent<Image>();
        (template.TitleLabel, template.MessageLabel) =
            (Screens.Label(template, "title", 10, 10), Screens.Label(template, "as authored", 10, 10));
        template.DefaultButton = Screens.Add<Button>(template, 100, 50);
        template.DefaultButton.SceneObject.AddComponent<Image>();
        return template;
    }

    /// <summary>
    /// The null after the title leaves the message as the template has it, which the first test
    /// checks.
    /// </summary>
    private static Dialog Show(Canvas canvas, string title)
    {
        Dialog dialog = Dialog.Take("Confirm");
        dialog.Show(title, null, null, null, true, null, new Color(0, 0, 0, 0.1f), canvas);
        return dialog;
    }

    [Test]
    public void A_modal_dialog_lies_over_everything_and_is_used_again()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.OpenCanvas();
        Assert.That(Dialog.HasTemplate("Confirm"), Is.False);
        Dialog.AddTemplate("Confirm", Template(canvas));
        Button below = Screens.Add<Button>(canvas, 1000, 1000);
        below.SceneObject.AddComponent<Image>();
        int taps = 0;
        below.Click.Add(() => taps++);

        Dialog first = Show(canvas, "one"), second = Show(canvas, "two");
        Assert.That((second.TitleLabel!.Text, second.MessageLabel!.Text, second.Transform.SiblingIndex),
            Is.EqualTo(("two", "as authored", canvas.Transform.ChildCount - 1)));
        // This point is outside the dialog, which reaches 200 x 150 from the middle, but inside
        // the button below, which reaches 500.
        stage.Tap(s_middle + new Vector2(300, 300));
        Assert.That((taps, second.SceneObject.ActiveSelf), Is.EqualTo((0, true)), "the blocker swallows it");
        stage.Tap(s_middle);
        Assert.That((first.SceneObject.ActiveSelf, second.SceneObject.ActiveSelf), Is.EqualTo((true, false)));
        // The second tap in the middle closes the first dialog; the third finds nothing in its way
        // and reaches the button.
        stage.Tap(s_middle);
        stage.Tap(s_middle);
        Assert.That((first.SceneObject.ActiveSelf, taps), Is.EqualTo((false, 1)), "both blockers are gone");
        // The dialog hidden last is taken first: second was closed before first, so first comes
        // back now.
        Assert.That(Show(canvas, "three"), Is.SameAs(first));
        Assert.That(Show(canvas, "four"), Is.SameAs(second));
    }

    [Test]
    public void Templates_and_hidden_dialogs_go_with_their_scene()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.OpenCanvas(), other = Screens.OpenCanvas();
        // Template and dialog are on different canvases, so that each can be destroyed alone.
        Dialog.AddTemplate("Confirm", Template(other));
        Dialog dialog = Show(canvas, "");
        dialog.Hide();
        EngineObject.DestroyNow(canvas.SceneObject);
        // The hidden dialog went with its canvas, so Take has to make a new one and not hand out
        // the destroyed one.
        Assert.That(Show(other, "again").IsDestroyed, Is.False);
        EngineObject.DestroyNow(other.SceneObject);
        Assert.That(Dialog.HasTemplate("Confirm"), Is.False);
        Assert.Throws<InvalidOperationException>(static () => Dialog.Take("Confirm"));
    }
}
