using System.Text;
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class TextTests
{
    // Characters of 20 are 20 wide.
    [TestCase("天地玄黃宇宙", 60, "天地玄|黃宇宙")]
    [TestCase("天地玄，黃宇宙洪", 60, "天地|玄，黃|宇宙洪")]
    [TestCase("天地玄。」宇", 80, "天地|玄。」宇")]
    [TestCase("天地「玄黃」", 60, "天地|「玄|黃」")]
    [TestCase("你好。。。。。", 60, "你|好。。|。。。")]
    [TestCase("天\n\n地\n", 60, "天||地|")]
    [TestCase("等級Lv10以上", 60, "等級|Lv10|以上")]
    public void Chinese_lines_end_anywhere_but_before_a_closing_and_after_an_opening_mark(string text, float width, string lines) =>
        Assert.That(Lines(text, width), Is.EqualTo(lines));

    [Test]
    public void English_lines_end_between_words_unless_one_is_too_long()
    {
        float width = Width("go to the");
        Assert.That(Lines("go to the next page", width), Is.EqualTo("go to the |next |page").Or.EqualTo("go to the |next page"));
        Assert.That(Lines("a incomprehensibility", Width("incompreh")), Is.EqualTo("a |incompreh|ensibility").Or.EqualTo("a |incompreh|ensibilit|y"));
    }

    [Test]
    public void Sizes_are_right_as_soon_as_the_text_is_set_and_need_no_window()
    {
        using var stage = new Stage();
        TextLabel label = Screens.Label(null, "天地玄黃", width: 60);
        Assert.That((label.PreferredWidth, label.PreferredHeight), Is.EqualTo((80f, 60f)));
        label.Text = "天";
        Assert.That((label.PreferredWidth, label.PreferredHeight), Is.EqualTo((20f, 30f)));
        label.Text = "";
        Assert.That((label.PreferredWidth, label.PreferredHeight), Is.EqualTo((0f, 30f)));
        label.Text = "天地玄黃";
        label.RectTransform.SizeDelta = new Vector2(20, 20);
        Assert.That(label.PreferredHeight, Is.EqualTo(120));
        label.WrapHorizontal = false;
        Assert.That(label.PreferredHeight, Is.EqualTo(30));
    }

    [Test]
    public void Size_tags_count_only_in_rich_text()
    {
        using var stage = new Stage();
        TextLabel label = Screens.Label(null, "天<size=40>地</size>玄");
        float plain = label.PreferredWidth;
        label.RichText = true;
        Assert.That(label.PreferredWidth, Is.EqualTo(80));
        Assert.That(label.PreferredHeight, Is.EqualTo(60));
        label.Text = "天<b>地<size=x>";
        Assert.That(label.PreferredWidth, Is.EqualTo(Width("天<b>地<size=x>")), "what is no size tag is text");
        Assert.That(plain, Is.GreaterThan(200));
    }

    [TestCase("Medium")]
    [TestCase("Strong")]
    public void The_games_fonts_have_the_letters_of_their_players(string name)
    {
        var font = new Font(name, [.. File.ReadLines(Screens.FontFile(name + ".font")).Select(Screens.FontFile)]);
        const string samples = "Ann Çelik Nguyễn Ωμέγα Ёлка Київ 臺灣 さくら カタカナ 张伟 陈为国 汉语拼音 다람쥐 뷁 ㅋㅋ ❤ ✨ ⭐ ⚡ ☺ ✌ ☕";
        int[] korean = [.. Enumerable.Range(0xAC00, 11172)];
        int[] missing = [.. samples.EnumerateRunes().Select(static rune => rune.Value).Concat(korean).Where(letter => font.Find(new Rune(letter)).Id == 0)];
        Assert.That(missing, Is.Empty);
    }

    [Test]
    public void Each_character_comes_from_the_first_face_that_has_it_and_a_missing_one_shows_a_box()
    {
        Font font = Screens.Font;
        Assert.That(font.Find(new Rune('應')).Face, Is.EqualTo(0));
        Assert.That(font.Find(new Rune('応')).Face, Is.EqualTo(1));
        FontGlyph missing = font.Find(new Rune(0x1F600));
        Assert.That((missing.Id, missing.Advance > 0.2f, missing.IsVisible), Is.EqualTo(((ushort)0, true, true)));
        Assert.That(font.Find(new Rune(0xFE0F)).Advance, Is.Zero, "a selector of variants takes no room");
    }

    [TestCase(TextAlign.TopLeft, 0, 170)]
    [TestCase(TextAlign.MiddleCenter, 80, 85)]
    [TestCase(TextAlign.BottomRight, 160, 0)]
    public void Text_lies_where_its_alignment_says(TextAlign align, float left, float bottom)
    {
        using var stage = new Stage(200, 200);
        TextLabel label = Screens.Label(Screens.Canvas(), "田田", 200, 200);
        label.Align = align;
        stage.Step();
        Rect text = Screens.Bounds(CanvasPainter.Paint()[0].Vertices);
        Assert.That(text.Center.X, Is.EqualTo(left + 20).Within(2));
        Assert.That(text.Center.Y, Is.EqualTo(bottom + 15).Within(2));
    }

    [Test]
    public void Lines_without_room_are_left_out_or_the_text_shrinks_and_ends_with_dots()
    {
        using var stage = new Stage(400, 400);
        TextLabel label = Screens.Label(Screens.Canvas(), "天地玄黃宇宙", 40, 70);
        int Characters()
        {
            stage.Step();
            return CanvasPainter.Paint()[0].Vertices.Length / 6;
        }
        Assert.That(Characters(), Is.EqualTo(6));
        label.OverflowVertical = false;
        Assert.That(Characters(), Is.EqualTo(4));
        label.RectTransform.SizeDelta = new Vector2(40, 10);
        Assert.That(Characters(), Is.EqualTo(2), "the first line always shows");
        (label.WrapHorizontal, label.Shrinks) = (false, true);
        label.RectTransform.SizeDelta = new Vector2(100, 30);
        Assert.That(Characters(), Is.EqualTo(6), "5/6 of the size is enough");
        label.RectTransform.SizeDelta = new Vector2(80, 30);
        Assert.That(Characters(), Is.EqualTo(5), "four characters of 16 and the dots");
        Assert.That(Screens.Bounds(CanvasPainter.Paint()[0].Vertices).Width, Is.LessThan(82));
    }

    [Test]
    public void An_outline_belongs_to_the_label_and_lies_below_all_of_its_characters()
    {
        using var stage = new Stage(400, 400);
        TextLabel label = Screens.Label(Screens.Canvas(), "天地");
        (label.OutlineWidth, label.OutlineColor, label.Align) = (0.13f, Color.Red, TextAlign.MiddleCenter);
        stage.Step();
        ReadOnlySpan<UiVertex> corners = CanvasPainter.Paint()[0].Vertices;
        Assert.That(corners.Length, Is.EqualTo(24));
        Assert.That(corners[0].Color, Is.EqualTo(corners[11].Color).And.EqualTo(Color.Red.ToBytes()));
        Assert.That(corners[12].Color, Is.EqualTo(Color.White.ToBytes()));
    }

    [Test]
    public void A_caret_stands_between_characters_and_is_found_by_a_touch()
    {
        using var stage = new Stage();
        TextLabel label = Screens.Label(null, "天地玄\n黃", 40, 90);                 // three lines of 30 from -20, 45
        (int Index, float X, float Y)[] carets = [(0, -20, 30), (1, 0, 30), (2, -20, 0), (3, 0, 0), (4, -20, -30), (5, 0, -30)];
        foreach ((int index, float x, float y) in carets)
        {
            Rect caret = label.GetCaret(index);
            Assert.That((caret.X, caret.Center.Y), Is.EqualTo((x, y)), $"{index}");
            Assert.That(label.GetIndexAt(new Vector2(x + 2, y + 3)), Is.EqualTo(index));
        }
    }

    [Test]
    public void A_font_comes_by_its_name_and_labels_without_one_have_the_usual_one()
    {
        using var stage = new Stage();
        Font strong = Resources.Load<Font>("Strong")!;
        Assert.That((strong.Name, strong.Find(new Rune('応')).Face), Is.EqualTo(("Strong", (byte)1)));
        var label = Screens.Add<TextLabel>(null, 10, 10);
        (label.Text, label.FontSize) = ("天地", 30);
        Assert.That(label.PreferredWidth, Is.EqualTo(60));
    }

    private static string Lines(string text, float width)
    {
        var layout = new TextLayout();
        layout.Set(text, Screens.Font, 20, 1.5f, false, width);
        var result = new List<string>();
        foreach (TextLine line in layout.Lines)
            result.Add(string.Concat(layout.Glyphs.Slice(line.First, line.Count).ToArray().Select(static g => g.Character.ToString())));
        return string.Join('|', result);
    }

    private static float Width(string text)
    {
        var layout = new TextLayout();
        layout.Set(text, Screens.Font, 20, 1.5f, false, float.PositiveInfinity);
        return layout.Width;
    }

    [Test]
    public void A_sign_stands_before_the_text_and_takes_room()
    {
        using var stage = new Stage();
        TextLabel label = Screens.Label(Screens.Canvas(), "abc");
        float width = label.PreferredWidth;
        label.Icon = new Sprite(new Texture2D(8, 8), new Rect(0, 0, 8, 8));
        Assert.That(label.PreferredWidth - width, Is.EqualTo(20 * 1.45f).Within(0.1f));
        label.Text = "";
        Assert.That(label.PreferredWidth, Is.EqualTo(20 * 1.25f).Within(0.1f));
    }
}
