/*
 * Times a scrolling list of 1,000 rows in three situations: at rest, scrolling, and after a swap
 * of its items. Run builds the screen from a text template, turns the template's row into the
 * list's default item and fills the data source. Measure.Step then times Frame, which steps,
 * paints and ends one frame, alone or after a change to the list. The three measurements share one
 * list, so each starts where the last one left it.
 */
using System.Numerics;
using Engine.Ui;

namespace Engine.Bench;

/// <summary>A list of 1,000 rows of differing heights, each with a picture, a plate and two labels.</summary>
internal static class ListBench
{
    private const int Count = 1000;

    public static void Run()
    {
        Loop.Reset();
        Application.SetScreen(1080, 1920);
        BenchFont.Use();
        SceneObject root = EngineObject.Copy(Resources.Read("""
            Screen | Canvas | CanvasScaler | GraphicRaycaster
              List 1000x1600 | Image | RectMask | ScrollView Content=Content
                Content HorStretchTop | ColumnLayout Spacing=(0,12) | ContentSizeFitter FitHeight=true
                  Row 1000x150 | Image
                    Picture 100x100 at -400,0 | Image | Button
                    Name 600x60 at 0,30 | TextLabel
                    Number 600x60 at 0,-30 | TextLabel
            """));
        Transform view = root.Transform.Find("List")!;
        BenchList list = view.SceneObject.AddComponent<BenchList>();
        list.ScrollView = view.GetComponent<ScrollView>();
        list.DefaultItem = view.Find("Content/Row")!.SceneObject.AddComponent<BenchRow>();
        list.MeasureHeights = false;
        // The heights go round in fives, 120, 140, 160, 180, 200, so neighbouring rows differ:
        // item 7 gets 120 + 7 % 5 * 20 = 160.
        BenchItem[] items = [.. Enumerable.Range(0, Count).Select(static i => new BenchItem($"玩家 {i}", $"{i * 37}", 120 + i % 5 * 20))];
        list.DataSource.AddRange(items);
        Frame();
        Measure.Step("list of 1,000, at rest", Frame);
        float speed = 1500;
        Measure.Step("list of 1,000, scrolling", () =>
        {
            float at = list.ScrollView!.VerticalNormalizedPosition;
            // The direction is kept between calls in the captured variable and turns only within 1
            // % of either end, so the list goes to and fro however many times the step runs.
            speed = at < 0.01f ? -1500 : at > 0.99f ? 1500 : speed;
            list.ScrollView.Velocity = new Vector2(0, speed);
            Frame();
        });
        Measure.Step("list of 1,000, all items replaced", () =>
        {
            list.DataSource.BeginUpdate();
            list.DataSource.Clear();
            // The same item objects go back in, so the step itself creates none.
            list.DataSource.AddRange(items);
            list.DataSource.EndUpdate();
            Frame();
        });
    }

    private static void Frame()
    {
        Loop.Step(1 / 30f);
        CanvasPainter.Paint();
        Loop.EndFrame();
    }

    private sealed class BenchItem(string name, string number, float height) : IItemHeight
    {
        public string Name => name;
        public string Number => number;
        public float Height { get; set; } = height;
    }

    private sealed class BenchRow : ListViewItem
    {
        private TextLabel _name = null!, _number = null!;

        protected override void CreationStep()
        {
            // The names must match the children in the template; Show relies on both labels having
            // been found here.
            _name = Transform.Find("Name")!.GetComponent<TextLabel>()!;
            _number = Transform.Find("Number")!.GetComponent<TextLabel>()!;
        }

        public void Show(BenchItem item) => (_name.Text, _number.Text) = (item.Name, item.Number);
    }

    private sealed class BenchList : ListViewHeight<BenchRow, BenchItem>
    {
        protected override void SetData(BenchRow component, BenchItem item) => component.Show(item);
    }
}
