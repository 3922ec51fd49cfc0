/*
 * Slides two panels in and out, marks the chosen button, and handles the back key. CreationStep
 * collects the buttons, images and tweeners that the other methods use, so it has to run first;
 * StartStep then wires the taps and hides the parts. Both panels move through the Slide routine,
 * which keeps their buttons off while it runs. FrameStep lets one press of the back key do one
 * thing only.
 */
using System.Collections;
using Main.Common;
using Network.WebSocket;

namespace Main;

/// <summary>A plainer footer: five buttons, a frame that names the chosen one, and a panel that leads back. No scene has one.</summary>
public sealed class BottomMenu : Component
{
    public const int BUTTON_COUNT = 5;

    /// <summary>
    /// Indexed like buttons and images, so the three must keep the same order and BUTTON_COUNT
    /// entries.
    /// </summary>
    private static readonly string[] texts = ["デッキ", "バトル", "フレンド", "ショップ", "ガチャ"];

    public SceneObject buttonsPanel = null!, backPanel = null!, imageBadge04_0 = null!, imageBadge04_1 = null!;
    public Button button00 = null!, button01 = null!, button02 = null!, button03 = null!, button04 = null!;
    public Button btnBack = null!, btnHome = null!;
    public Image image00 = null!, image01 = null!, image02 = null!, image03 = null!, image04 = null!;
    public TextLabel txtJP = null!, txtEN = null!;

    private Tweener twnButtonsPanel = null!, twnBackPanel = null!;
    private Button[] buttons = [];
    private Image[] images = [];

    private SceneObject LabelFrame => txtJP.Transform.Parent!.SceneObject;

    public bool IsVisibleBackPanel() => backPanel.ActiveSelf;
    public void SetActiveBadgeCardGacha(bool isShown) => imageBadge04_0.SetActive(isShown);
    public void SetActiveBadgeHeroGacha(bool isShown) => imageBadge04_1.SetActive(isShown);

    public void SetVisibleButtonsPanel(bool isShown) => StartRoutine(Slide(twnButtonsPanel, isShown, buttons));

    public void SetVisibleBackPanel(bool isShown)
    {
        // The label goes at once, before the panel slides out; SetBackWindow is what brings it
        // back.
        if (!isShown) LabelFrame.SetActive(false);
        StartRoutine(Slide(twnBackPanel, isShown, btnBack, btnHome));
    }

    /// <summary>
    /// Takes an index from 0 to 4; 2 shows image02 alone and the third name. The second label is
    /// copied from the button's child called "Text", which each button must therefore have.
    /// </summary>
    public void SetBackWindow(int button)
    {
        for (int i = 0; i < BUTTON_COUNT; i++) images[i].SceneObject.SetActive(i == button);
        txtJP.Text = texts[button];
        txtEN.Text = buttons[button].Transform.Find("Text")!.GetComponent<TextLabel>()!.Text;
        LabelFrame.SetActive(true);
    }

    protected override void CreationStep()
    {
        buttons = [button00, button01, button02, button03, button04];
        images = [image00, image01, image02, image03, image04];
        twnButtonsPanel = buttonsPanel.GetComponent<Tweener>()!;
        twnBackPanel = backPanel.GetComponent<Tweener>()!;
        // Keeps the tweeners from running until Slide plays them.
        twnButtonsPanel.Enabled = twnBackPanel.Enabled = false;
    }

    protected override void StartStep()
    {
        // Each pass has its own index, so each handler keeps the number of its button.
        foreach ((int index, Button button) in buttons.Index()) button.Click.Add(() => SetBackWindow(index));
        btnBack.Click.Add(static () => MainContentViewManager.Instance.OnClickBackButton());
        foreach (SceneObject part in (SceneObject[])[buttonsPanel, LabelFrame, backPanel, imageBadge04_0, imageBadge04_1])
            part.SetActive(false);
    }

    protected override void FrameStep()
    {
        // The checks run from the front to the back: a dialog of the connection, then one of the
        // menus, then the current screen, and on the main view the question whether to quit.
        // During a screen change or before the home tutorial is finished the key does nothing.
        if (!Bindings.WasPressed(Command.Back) || MainControl.Instance.IsBlocking()) return;
        if (!KyTutorialManager.IsFinished(structure.TutorialId.TUTORIAL_HOME_SEQUENTIAL_ID_END)) return;
        if (ObservableSocket.IsOpenedModalDialog()) ObservableSocket.CloseModalDialog();
        else if (OutgameDialogManager.Instance.IsOpenedModalDialog()) OutgameDialogManager.Instance.CloseModalDialog();
        else if (!MainControl.Instance.isVisibleMain()) MainContentViewManager.Instance.OnClickBackButton();
        else FooterMenu.AskToQuit();
    }

    private static IEnumerator Slide(Tweener panel, bool isShown, params Button[] onIt)
    {
        foreach (Button button in onIt) button.Interactable = false;
        // Must come before the wait below, which ends at once for a panel that is not active.
        if (isShown) panel.SceneObject.SetActive(true);
        panel.Play(isShown);
        while (panel.IsActiveAndEnabled) yield return null;
        foreach (Button button in onIt) button.Interactable = true;
        // Only after the movement, or the panel would vanish instead of sliding out.
        if (!isShown) panel.SceneObject.SetActive(false);
    }
}
