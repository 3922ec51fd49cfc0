/*
 * Starts the platform, shows its configuration, and leads to the screens for its single areas. The
 * panel first offers a choice of package and, once one is chosen, the column of buttons.
 * LoadExample enables a screen and disables this menu, and the screen's way back does the reverse,
 * so one of them draws at a time. While a web view is open the whole scene object is inactive.
 */
using static Vandrix.ORVCore;

namespace Vandrix;

/// <summary>The menu of the screens that try out the platform. All of them are on its scene object.</summary>
public sealed class ORVExample : ExampleScreen
{
    public enum ExampleType { Kakao, Global, China }

    /// <summary>
    /// Keeps the choices tall enough to press on low screens: a height of 480 gives 80 instead of
    /// 48, while 1920 gives 192.
    /// </summary>
    private const int LowestChoice = 80;

    public bool isInit, isPackageSelected;
    public ExampleType exampleType;

    /// <summary>
    /// Switches to the screen of type T. If it is not on the scene object and may not be added,
    /// nothing happens and the menu stays.
    /// </summary>
    public void LoadExample<T>(bool isAddComponent) where T : ExampleScreen
    {
        T? example = GetComponent<T>();
        if (example == null && isAddComponent) example = SceneObject.AddComponent<T>();
        if (example == null) return;
        // Needed for a FamilyExample in particular, as it disables itself in its CreationStep.
        example.Enabled = true;
        Enabled = false;
    }

    protected override void StartStep()
    {
        // Registered before the instance is created, and taken back in DestructionStep so that no
        // state reaches a destroyed menu.
        AddScreenStateCallback(OnScreenState);
        if (!isInit)
        {
            isInit = CreateInstance((string?)null);
            // Comes after CreateInstance, since the game's number, id and version are read from
            // the instance. They are left out if there is none.
            ShowPlatform();
        }
        ORVGUI.ApplyResolution();
    }

    protected override void DestructionStep() => AddScreenStateCallback(null);

    protected override void FrameStep()
    {
        if (Input.WasPressed(Key.Escape)) Application.Quit();
    }

    /// <summary>
    /// Replaces the base version to add the title and the package choice. Whatever is drawn has to
    /// stay between PresetGUI and RestoreGUI.
    /// </summary>
    protected override void PanelStep()
    {
        ORVGUI.PresetGUI();
        Panels.Space(5);
        Panels.Box($"ORV Engine SDK {ORVUtil.ORVEngineSdkVersion} Ver.");
        if (isPackageSelected) DrawColumns();
        else ChoosePackage();
        ORVGUI.RestoreGUI();
    }

    protected override void DrawControls()
    {
        // The column begins near the top of the screen, so this leaves room for the title: 40 with
        // a box font of 20.
        Panels.Space(PanelStyle.Box.FontSize * 2);
        if (ORVGUI.Button("Core")) LoadExample<CoreExample>(false);
        if (ORVGUI.Button("Profile")) LoadExample<ProfileExample>(false);
        if (ORVGUI.Button("Ranking")) LoadExample<RankingExample>(false);
        if (ORVGUI.Button("Purchase")) LoadExample<PurchaseExample>(false);
        if (ORVGUI.Button("Util")) LoadExample<UtilExample>(false);
        if (ORVGUI.Button("Ui")) LoadExample<ORVUiExample>(false);
        if (ORVGUI.Button("Social")) LoadExample<SocialExample>(false);
    }

    private void ChoosePackage()
    {
        (int width, int height) = Application.Screen;
        var size = new Vector2(width, Math.Max(LowestChoice, height / 10));
        Panels.Space(25);
        Panels.Box("Select an example");
        Panels.Space(40);
        foreach (ExampleType type in Enum.GetValues<ExampleType>())
        {
            // The loop goes on after a press, so the remaining choices are still drawn in this
            // pass; the column of buttons appears with the next one.
            if (!Panels.Button($"ORV example for {type}", null, size)) continue;
            exampleType = type;
            isPackageSelected = true;
        }
    }

    private void OnScreenState(ORVScreenState state)
    {
        if (state == ORVScreenState.ORV_WEBVIEW_CLOSE) SceneObject.SetActive(true);
        if (state == ORVScreenState.ORV_WEBVIEW_OPEN) SceneObject.SetActive(false);
    }

    private void ShowPlatform()
    {
        Show(ORVExampleUtil.GetDisplayConfiguration());
        if (GetInstance() is not { } core) return;
        textString.Append("\n>>>> SDK Info\n")
            .Append($"[ORV Engine SDK version] : {ORVUtil.ORVEngineSdkVersion}\n")
            .Append($"[ORV Native SDK version] : {ORVUtil.ORVNativeSdkVersion}\n")
            .Append($"[Game No] : {core.GetGameNo()}\n[Game ID] : {core.GetGameID()}\n[Game version] : {core.GetGameVersion()}\n");
    }
}
