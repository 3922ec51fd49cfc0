namespace Game.Tests;

public sealed class TapSoundTests
{
    private const string Sound = "se_ui_tap00";

    [TestCase("Button")]
    [TestCase("Toggle")]
    [TestCase("DropDown ListTemplate=List OptionLabel=List/Row/Label")]
    public void Whatever_can_be_tapped_sounds_once(string widget)
    {
        using var stage = new Stage();
        new SceneObject("Audio").AddComponent<KyAudioManager>();
        SceneObject canvas = EngineObject.Copy(Resources.Read($"""
            Canvas | Canvas | GraphicRaycaster
              Widget StretchAll | Image | CommonDialogButton OnClickSe={Sound} | {widget}
                List 100x200 off
                  Row 100x40
                    Label StretchAll | TextLabel
            """));
        foreach (DropDown list in canvas.GetComponentsInChildren<DropDown>()) list.Options.Add(("Only", null));
        stage.Step();

        int before = KyAudioManager.PlaySe(Sound);
        stage.Tap(new Vector2(500, 900));
        Assert.That(KyAudioManager.PlaySe(Sound) - before - 1, Is.EqualTo(1));
    }
}
