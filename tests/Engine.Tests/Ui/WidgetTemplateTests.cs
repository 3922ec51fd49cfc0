using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class WidgetTemplateTests
{
    private const string Panel = """
        Panel 1000x1200 | CanvasGroup
          + ScaleTween From=(0.9,0.9,1) To=(1,1,1) Duration=0.1 Ease=OutQuad
              Finished += ~Done.SetActive(true)
          Done off | Image
          Ok 200x100 at 0,500 | Image
            + Button SinkDepth=8 Bounces=true Face=Label
                Click += ~Volume:Slider.Value(3)
            Label 100x50 | Image
          Sound 100x100 at 300,500 | ToggleGroup | Image
            + Toggle Group=. IsOn=true
                ValueChanged += ~Done.SetActive
          Volume 400x50 at 0,300
            + Slider
                Value = 2
                Max = 5
                WholeNumbers = true
                Fill = Fill
                Handle = Handle
            Fill StretchAll | Image
            Handle 50x50 | Image
          Name 400x60 at 0,200 | Image
            + InputField "written before"
                TextLabel = Area/Text
                Placeholder = Area/Hint
            Area StretchAll | RectMask
              Text StretchAll | TextLabel
              Hint StretchAll | TextLabel "..."
          Server 200x60 at 0,100 | Image
            + DropDown
                ListTemplate = List
                OptionLabel = List/Content/Row/Label
                ShownLabel = Shown
            Shown 200x60 | TextLabel
            List HorStretchBottom 0x200 off | Image | RectMask | ScrollView Content=Content
              Content HorStretchTop | ColumnLayout | ContentSizeFitter FitHeight=true
                Row 200x50 | Image | Button
                  Label 200x50 | TextLabel
          Rows 400x300 at 0,-300 | Image | RectMask | ScrollView Content=Content
            + Engine.Tests.Ui.HeightList
                DefaultItem = Content/Row
                ScrollView = .
                MeasureHeights = false
            Content HorStretchTop | ColumnLayout | ContentSizeFitter FitHeight=true
              Row 400x50 | Engine.Tests.Ui.Row
        """;

    [Test]
    public void A_panel_from_a_template_and_its_copies_work_each_for_itself()
    {
        using var stage = new Stage();
        Font? before = Font.Default;
        Font.Default = Screens.Font;
        Canvas canvas = Screens.OpenCanvas();
        SceneObject first = EngineObject.Copy(Resources.Read(Panel), canvas.Transform), second = EngineObject.Copy(first, canvas.Transform);
        first.SetActive(false);
        T Part<T>(string name) where T : class => second.Transform.Find(name)!.GetComponent<T>()!;
        Slider volume = Part<Slider>("Volume"), other = first.Transform.Find("Volume")!.GetComponent<Slider>()!;
        SceneObject done = second.Transform.Find("Done")!.SceneObject;
        stage.Step(5);
        Assert.That((done.ActiveSelf, first.Transform.Find("Done")!.SceneObject.ActiveSelf), Is.EqualTo((true, false)),
            "the tween has played by itself");
        Assert.That((volume.Value, volume.Handle!.AnchorMin.X), Is.EqualTo((2f, 0.4f)));

        stage.Tap(new Vector2(540, 960 + 500));
        Assert.That((volume.Value, other.Value), Is.EqualTo((3f, 2f)));
        Part<ToggleGroup>("Sound").AllowSwitchOff = true;
        stage.Tap(new Vector2(840, 960 + 500));
        Assert.That(done.ActiveSelf, Is.False);

        InputField name = Part<InputField>("Name");
        Assert.That((name.TextLabel.Text, name.Placeholder!.Enabled), Is.EqualTo(("written before", false)));
        name.Text = "";
        Assert.That(name.Placeholder.Enabled);

        DropDown server = Part<DropDown>("Server");
        server.Options.AddRange([("a", null), ("b", null)]);
        server.RefreshShownValue();
        stage.Tap(new Vector2(540, 960 + 100));
        stage.Tap(new Vector2(540, 960 + 95));
        Assert.That((server.Value, server.ShownLabel!.Text), Is.EqualTo((1, "b")));

        HeightList rows = Part<HeightList>("Rows");
        rows.DataSource.AddRange(Lists.Entries(50, static i => 30 + i));
        stage.Step();
        Assert.That(rows.Components.Count, Is.InRange(8, 11));
        Assert.That(((RectTransform)rows.Components[3].Transform).Rect.Size, Is.EqualTo(new Vector2(400, 33)));
        Font.Default = before;
    }
}
