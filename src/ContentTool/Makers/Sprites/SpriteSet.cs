using static Vandrix.ContentTool.Shapes;
using static Vandrix.ContentTool.Tokens;

namespace Vandrix.ContentTool;

/// <summary>All pictures that the interface is put together from, painted from the tokens.</summary>
internal sealed class SpriteSet
{
    private static readonly (string Name, int Height, float Depth)[] s_buttonSizes = [("s", 80, 8), ("m", 108, 10), ("l", 136, 12)];
    private static readonly string[] s_rarities = ["n", "r", "sr", "ur"];
    private readonly Icons _icons;

    public SpriteSet(Icons icons)
    {
        _icons = icons;
        Buttons();
        Boards();
        Controls();
        Cards();
        Marks();
        Battle();
        Chart();
    }

    public Dictionary<string, PaintedSprite> All { get; } = [];

    private void Add(string name, int w, int h, int side, Action<SKCanvas> paint) => Add(name, w, h, side, side, side, side, paint);
    private void Add(string name, int w, int h, int l, int t, int r, int b, Action<SKCanvas> paint) =>
        All.Add(name, new PaintedSprite(name, w, h, l, t, r, b, paint));

    /// <summary>The shape, and the same pressed down.</summary>
    private void AddPressable(string name, int w, int h, int side, int bottom, SKPath shape, SKColor face, SKColor edge, float depth)
    {
        Add(name, w, h, side, side, side, bottom, c => Cut(c, shape, face, edge, depth, 5));
        Add(name + "_down", w, h, side, side, side, bottom,
            c => { c.Translate(0, depth - 2); Cut(c, shape, Mix(face, edge, 0.3f), edge, 2, 5); });
    }

    private static void Flat(SKCanvas c, SKPath shape, SKColor face)
    {
        c.DrawPath(shape, Fill(face));
        c.DrawPath(shape, Line(InkFaint, 3));
    }

    /// <summary>Text buttons keep their height and stretch sideways. The outline tells the kind: on, back, stop.</summary>
    private void Buttons()
    {
        (string Kind, SKColor Face, SKColor Edge, Func<float, float, float, float, SKPath> Shape)[] kinds =
        [
            ("go", Flag, FlagEdge, (x, y, w, h) => Sign(x, y, w, h, h * 0.17f)),
            ("plain", White, BoardEdge, (x, y, w, h) => Round(x, y, w, h, h * 0.24f)),
            ("sea", Sea, SeaDeep, (x, y, w, h) => Round(x, y, w, h, h * 0.24f)),
            ("back", White, BoardEdge, (x, y, w, h) => Sign(x, y, w, h, h * 0.17f, left: true)),
            ("stop", Red, RedEdge, Stop),
        ];
        foreach ((string kind, SKColor face, SKColor edge, Func<float, float, float, float, SKPath>? shape) in kinds)
            foreach ((string size, int height, float depth) in s_buttonSizes)
            {
                int cap = (int)(height * 0.55f), w = 2 * cap + 8;
                float i = InkLine, h = height - depth - 2 * i;
                (string name, SKPath? up) = ($"button_{kind}_{size}", shape(i, i, w - 2 * i, h));
                Add(name, w, height, cap, 0, cap, 0, c => Cut(c, up, face, edge, depth, i));
                Add(name + "_down", w, height, cap, 0, cap, 0,
                    c => { c.Translate(0, depth - 2); Cut(c, up, Mix(face, edge, 0.3f), edge, 2, i); });
                Add(name + "_off", w, height, cap, 0, cap, 0, c => { c.Translate(0, depth); Flat(c, up, BoardLow); });
            }
        foreach ((string kind, SKColor face, SKColor edge)
            in new[] { ("plain", White, BoardEdge), ("go", Flag, FlagEdge), ("sea", Sea, SeaDeep), ("stop", Red, RedEdge) })
        {
            AddPressable($"tile_{kind}", 112, 112, 44, 52, Round(5, 5, 102, 92, 26), face, edge, 10);
            AddPressable($"round_{kind}", 104, 112, 0, 0, Circle(52, 51, 46), face, edge, 8);
        }
        Add("tile_off", 112, 112, 44, 44, 44, 52, c => Flat(c, Round(5, 15, 102, 92, 26), BoardLow));
    }

    /// <summary>Boards carry content and are not touched: no ink line, cut layers below.</summary>
    private void Boards()
    {
        Add("board", 120, 120, 44, 44, 44, 60, c => Cut(c, Round(0, 0, 120, 104, 32), Board, BoardEdge, 16, 0, BoardDeep));
        Add("board_thin", 96, 80, 30, 30, 30, 40, c => Cut(c, Round(0, 0, 96, 72, 22), Board, BoardEdge, 8));
        Add("row", 80, 96, 26, 26, 26, 34, c => Cut(c, Round(0, 0, 80, 90, 20), White, BoardEdge, 6));
        Add("row_own", 80, 96, 26, 26, 26, 34, c => Cut(c, Round(0, 0, 80, 90, 20), Mix(Flag, White, 0.45f), FlagEdge, 6));
        Add("hollow", 80, 80, 30, c =>
        {
            c.DrawPath(Round(0, 0, 80, 80, 22), Fill(Mix(BoardLow, BoardEdge, 0.45f)));
            c.DrawPath(Round(0, 4, 80, 76, 20), Fill(BoardLow));
        });
        Add("shade", 64, 64, 24, c => c.DrawPath(Round(0, 0, 64, 64, 18), Fill(White)));                 // for tints
        Add("hero_shadow", 96, 96, 0, c => c.DrawCircle(48, 48, 38, new SKPaint
        {
            Color = White,
            IsAntialias = true,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3.5f),
        }));
        Add("pill", 64, 64, 31, c => c.DrawPath(Round(0, 0, 64, 64, 32), Fill(White)));                  // for tints
        (string, SKColor, SKColor, SKColor)[] titles =
            [("title", SeaDeep, SeaNight, Flag), ("title_go", Flag, FlagEdge, Board), ("title_blue", Blue, BlueEdge, Flag), ("title_red", Red, RedEdge, Flag)];
        foreach ((string name, SKColor cloth, SKColor edge, SKColor ball) in titles)
            Add(name, 200, 92, 60, 0, 110, 0, c =>
            {
                c.DrawPath(Round(14, 8, 10, 84, 5), Fill(BoardDeep));
                Cut(c, Cloth(20, 12, 176, 68), cloth, edge, 7);
                Cut(c, Circle(19, 12, 11), ball, BoardDeep, 2);
            });
        Add("balloon", 104, 92, 48, 34, 34, 40, c =>
            Cut(c, Poly(14, (20, 0), (104, 0), (104, 84), (20, 84), (20, 58), (0, 44), (20, 32)), White, BoardEdge, 7));
        // What somebody on the stage says: the bubble, and the tail that covers its line and points to the speaker
        Add("speech", 96, 92, 34,
            c => { c.DrawPath(Round(3, 3, 90, 86, 28), Fill(White)); c.DrawPath(Round(3, 3, 90, 86, 28), Line(Ink, 5)); });
        Add("speech_tail", 52, 72, 0, c =>
        {
            c.DrawPath(Poly(2, (3, 0), (49, 0), (26, 68)), Fill(White));
            c.DrawPath(Build(b => b.AddPoly([new(3, 7), new(26, 66), new(49, 7)], false)), Line(Ink, 5));
        });
        Add("header", 64, 150, 0, 0, 0, 60, c => Stripes(c, 64, (0, 126, Board), (126, 9, BoardEdge), (135, 7, BoardDeep)));
        Add("footer", 64, 190, 0, 40, 0, 0, c => Stripes(c, 64, (0, 7, BoardDeep), (7, 9, BoardEdge), (16, 174, Board)));
        Add("footer_on", 216, 232, 60, 60, 60, 60, c => Cut(c, Round(5, 5, 206, 260, 34), Flag, FlagEdge, 0, 5));
        Add("tab", 120, 92, 40, 40, 40, 20, c => Cut(c, Round(0, 14, 120, 120, 24), Mix(SeaPale, Sea, 0.35f), SeaDeep, 0));
        Add("tab_on", 120, 92, 40, 40, 40, 20, c => Cut(c, Round(0, 0, 120, 120, 26), White, BoardEdge, 0)); // tinted like the board below it
        Add("toast", 96, 84, 40, 30, 40, 40, c => Cut(c, Round(0, 0, 96, 76, 26), Ink, SeaNight, 8));
    }

    private static void Stripes(SKCanvas c, float width, params (float Y, float Height, SKColor Colour)[] all)
    {
        foreach ((float y, float height, SKColor colour) in all) c.DrawRect(0, y, width, height, Fill(colour));
    }

    private void Controls()
    {
        Add("input", 96, 92, 30,
            c => { c.DrawPath(Round(2, 2, 92, 88, 22), Fill(White)); c.DrawPath(Round(3, 3, 90, 86, 21), Line(Ink, 5)); });
        foreach ((string name, int x, SKColor track, SKColor edge) in new[] { ("switch_on", 96, Sea, SeaDeep), ("switch_off", 36, BoardEdge, BoardDeep) })
            Add(name, 132, 76, 0, c =>
            {
                Cut(c, Round(4, 10, 124, 56, 28), track, edge, 0, 4);
                Cut(c, Circle(x, 36, 30), White, BoardEdge, 5, 4);
                if (x > 60) Tick(c, x, 37, 20, SeaDeep, 7); else c.DrawPath(Round(x - 9, 33, 18, 6, 3), Fill(InkSoft));
            });
        Add("check_on", 72, 76, 0, c => { Cut(c, Round(5, 5, 62, 60, 16), Flag, FlagEdge, 6, 5); Tick(c, 36, 35, 31, Ink, 9); });
        Add("check_off", 72, 76, 0, c => Cut(c, Round(5, 5, 62, 60, 16), White, BoardEdge, 6, 5));
        Add("slider", 64, 28, 16, 0, 16, 0,
            c => { c.DrawPath(Round(0, 0, 64, 28, 14), Fill(Ink)); c.DrawPath(Round(4, 4, 56, 20, 10), Fill(BoardEdge)); });
        Add("gauge", 64, 32, 18, 0, 18, 0, c => c.DrawPath(Round(0, 0, 64, 32, 16), Fill(Ink)));
        Add("gauge_fill", 48, 20, 12, 0, 12, 0, c => // for tints
        {
            c.DrawPath(Round(0, 0, 48, 20, 10), Fill(White));
            c.DrawRect(10, 12, 28, 8, Fill(Alpha(Ink, 0.12f)));
        });
        Add("loading", 160, 160, 0, c =>
        {
            foreach ((float r, float w) in new[] { (70f, 12f), (44f, 9f), (20f, 7f) })
                Dashes(c, Circle(80, 80, r), White, w, r * 0.44f, r * 0.34f, r);
        });
        // Survey marks at the corners: the chosen thing, and the focus of keys and gamepad
        Add("focus", 120, 120, 56, c =>
        {
            SKPath mark = Build(b => { b.MoveTo(10, 39); b.LineTo(10, 32); b.ArcTo(10, 10, 39, 10, 22); b.LineTo(39, 10); });
            foreach (SKPaint? line in new[] { Line(Ink, 18), Line(Flag, 9) })
                for (var i = 0; i < 4; i++) { c.DrawPath(mark, line); c.RotateDegrees(90, 60, 60); }
        });
    }

    private static void Tick(SKCanvas c, float x, float y, float size, SKColor colour, float width)
    {
        SKPath tick = Build(b => { b.MoveTo(x - size * 0.48f, y + size * 0.02f); b.LineTo(x - size * 0.12f, y + size * 0.38f); b.LineTo(x + size * 0.52f, y - size * 0.36f); });
        c.DrawPath(tick, Line(colour, width));
    }

    private void Cards()
    {
        AddPressable("cell", 120, 120, 36, 44, Round(5, 5, 110, 102, 24), SeaPale, BoardEdge, 8);
        Add("cell_on", 120, 120, 36, 36, 36, 44, c => Cut(c, Round(5, 5, 110, 102, 24), Mix(Flag, White, 0.35f), FlagEdge, 8, 5));
        Add("cell_off", 120, 120, 36, 36, 36, 44, c => Flat(c, Round(5, 12, 110, 102, 24), Mix(BoardLow, InkFaint, 0.25f)));
        // Rarity is told by the number of layers below the card, then by colour
        for (var i = 0; i < 4; i++)
        {
            (SKColor colour, int depth) = (Rarity[i], (i + 1) * 6);
            Add("card_" + s_rarities[i], 200, 284, 0, c =>
            {
                SKPath shape = Round(5, 5, 190, 246, 22);
                void Layers(Func<int, SKPaint> paint)
                {
                    for (var y = depth; y >= 0; y--)
                    {
                        c.Save();
                        c.Translate(0, y);
                        c.DrawPath(shape, paint(y));
                        c.Restore();
                    }
                }
                Layers(_ => Line(Ink, 10));
                Layers(y => Fill((y + 5) / 6 % 2 == 1 ? Dark(colour, 0.25f) : Light(colour, 0.45f)));
                Cut(c, shape, colour, colour, 0);
                c.DrawPath(Round(15, 15, 170, 226, 14), new SKPaint { BlendMode = SKBlendMode.Clear, IsAntialias = true });
            });
        }
        // Attributes differ in outline, sign and colour
        (string Name, string Icon, SKColor Colour, SKPath Shape, float Size, float Y)[] attributes =
        [
            ("fire", "fire", Fire, Poly(9, (48, 0), (94, 85), (2, 85)), 44, 56),
            ("water", "drop", Water, Circle(48, 48, 43), 62, 48),
            ("tree", "leaf", Tree, Round(7, 7, 82, 82, 15), 62, 48),
        ];
        foreach ((string name, string icon, SKColor colour, SKPath shape, float size, float y) in attributes)
            Add("attribute_" + name, 96, 96, 0,
                c => { Cut(c, shape, colour, Dark(colour), 0, 6); _icons.Plain(c, icon, 48, y, size, White); });
        // Roles of heroes
        foreach ((string name, string icon, SKColor colour) in new[]
            { ("attacker", "sword", Red), ("tank", "shield", Sea), ("shooter", "crosshair", Flag), ("sprinter", "sneaker-move", Tree), ("healer", "heart", Fire) })
            Add("role_" + name, 96, 96, 0, c =>
            {
                (float, float)[] corners =
                    [.. Enumerable.Range(0, 6).Select(i => (48 + 43 * MathF.Sin(i * MathF.PI / 3), 48 - 43 * MathF.Cos(i * MathF.PI / 3)))];
                Cut(c, Poly(8, corners), colour, Dark(colour), 0, 6);
                _icons.Plain(c, icon, 48, 48, 54, colour == Flag ? Ink : White);
            });
    }

    private void Marks()
    {
        // News: a small flag that was planted on the corner of its button
        Add("news", 76, 72, 30, 0, 34, 0, c =>
        {
            Cut(c, Round(8, 10, 7, 56, 3), Board, BoardDeep, 0, 4);
            Cut(c, Cloth(14, 10, 58, 44, 4), Red, RedEdge, 4, 4);
            Cut(c, Circle(11, 10, 6), Flag, FlagEdge, 0, 4);
        });
        Add("chosen", 84, 92, 0, c => { Cut(c, Circle(42, 42, 36), Flag, FlagEdge, 6, 5); Tick(c, 42, 42, 36, Ink, 10); });
        Add("rank", 136, 144, 0, c => Cut(c, Poly(14, (6, 6), (130, 6), (130, 96), (68, 132), (6, 96)), Flag, FlagEdge, 6, 5));
        foreach ((string name, SKColor face, SKColor edge) in new[] { ("win", Flag, FlagEdge), ("lose", InkSoft, Ink), ("draw", Sea, SeaDeep) })
            Add("ribbon_" + name, 420, 208, 150, 0, 150, 0, c =>
                Cut(c, Poly(14, (6, 6), (414, 6), (352, 96), (414, 186), (6, 186), (68, 96)), face, edge, 14, 6));
        // Rings around faces; the broken line is the border of a land
        foreach ((string? name, SKColor colour) in new[] { ("sea", Sea), ("blue", Blue), ("red", Red), ("flag", Flag) })
            Add("face_" + name, 136, 136, 0, c =>
            {
                Cut(c, Circle(68, 68, 62), colour, Dark(colour), 0, 5);
                Dashes(c, Circle(68, 68, 57), White, 5, 18.6f, 13.9f);
                c.DrawPath(Circle(68, 68, 52), new SKPaint { BlendMode = SKBlendMode.Clear, IsAntialias = true });
            });
        Add("dashes", 30, 4, 0, c => c.DrawRect(0, 0, 18, 4, Fill(White)));                                // for tints
        // Teams: a disc is blue, a diamond is red, a square is nobody's
        Add("team_blue", 64, 64, 0, c => Cut(c, Circle(32, 32, 26), Blue, BlueEdge, 0, 4));
        Add("team_red", 64, 64, 0, c => Cut(c, Diamond(32, 30, 4), Red, RedEdge, 0, 4));
        Add("team_free", 64, 64, 0, c => Cut(c, Round(9, 9, 46, 46, 8), Free, FreeEdge, 0, 4));
        Add("head_blue", 200, 92, 60, 0, 60, 0, c => Cut(c, Round(5, 5, 190, 74, 24), Blue, BlueEdge, 8, 5));
        Add("head_red", 200, 92, 60, 0, 60, 0, c => Cut(c, Poly(12, (23, 5), (195, 5), (177, 79), (5, 79)), Red, RedEdge, 8, 5));
    }

    private static SKPath Diamond(float middle, float r, float round, float y = 0)
        => Poly(round, (middle, middle - r + y), (middle + r, middle + y), (middle, middle + r + y), (middle - r, middle + y));

    /// <summary>In battle boards are dark glass, so that the stage stays the brightest thing.</summary>
    private void Battle()
    {
        Add("glass", 72, 72, 26, c => c.DrawPath(Round(0, 0, 72, 72, 20), Fill(Alpha(Ink, 0.80f))));
        Add("score_blue", 200, 104, 60, 0, 60, 0, c => Cut(c, Poly(16, (4, 4), (196, 4), (170, 92), (4, 92)), Blue, BlueEdge, 7, 4));
        Add("score_red", 200, 104, 60, 0, 60, 0, c => Cut(c, Poly(16, (4, 4), (196, 4), (196, 92), (30, 92)), Red, RedEdge, 7, 4));
        Add("clock", 218, 132, 0, c => Cut(c, Poly(16, (5, 5), (213, 5), (189, 119), (29, 119)), Board, BoardEdge, 8, 5));
        Add("minimap", 120, 120, 50, 50, 50, 58, c => Cut(c, Round(5, 5, 110, 102, 40), Mix(Sea, SeaPale, 0.3f), SeaNight, 8, 5));
        // On the ground below a hero, in white to be tinted: its attack range, and the head of the arrow to its target
        Add("mark_range", 512, 512, 0, c =>
        {
            c.DrawPath(Circle(256, 256, 246), Fill(Alpha(White, 0.14f)));
            c.DrawPath(Circle(256, 256, 246), Line(White, 8));
            Dashes(c, Circle(256, 256, 228), Alpha(White, 0.7f), 5, 22, 25.75f);
        });
        Add("mark_arrow", 96, 96, 0, c => c.DrawPath(Poly(6, (48, 4), (92, 92), (48, 70), (4, 92)), Fill(White)));
        // Plates over lands: the team's shape around the land's letter
        (string Team, SKColor Face, SKColor Edge, SKPath Outer, SKPath Inner, SKColor Dash)[] lands =
        [
            ("blue", Blue, BlueEdge, Circle(52, 50, 44), Circle(52, 50, 35), White),
            ("red", Red, RedEdge, Diamond(52, 47, 7, -2), Diamond(52, 35, 5, -2), White),
            ("free", Free, FreeEdge, Round(10, 8, 84, 84, 16), Round(20, 18, 64, 64, 10), FreeEdge),
        ];
        foreach ((string Team, SKColor Face, SKColor Edge, SKPath Outer, SKPath Inner, SKColor Dash) l in lands)
            Add("land_" + l.Team, 104, 124, 0, c =>
            {
                Cut(c, Poly(4, (36, 86), (68, 86), (52, 116)), l.Face, l.Edge, 0, 4);
                Cut(c, l.Outer, l.Face, l.Edge, 0, 5);
                Dashes(c, l.Inner, l.Dash, 5, 13.4f, 8.2f);
            });
        Add("land_point", 48, 36, 0, c => Cut(c, Poly(3, (6, 4), (42, 4), (24, 31)), White, White, 0, 4));
        Add("hp_blue", 64, 22, 12, 0, 12, 0, c => c.DrawPath(Round(0, 0, 64, 22, 11), Fill(Ink)));
        Add("hp_red", 64, 22, 16, 0, 16, 0, c => c.DrawPath(Poly(2, (8, 0), (64, 0), (56, 22), (0, 22)), Fill(Ink)));
        Add("stick_foot", 200, 200, 0, c =>
        {
            c.DrawPath(Circle(100, 100, 94), Fill(Alpha(Ink, 0.28f)));
            Dashes(c, Circle(100, 100, 88), Alpha(White, 0.95f), 8, 27.64f, 18.43f);
        });
        Add("stick_head", 128, 136, 0, c => Cut(c, Circle(64, 61, 56), White, BoardEdge, 10, 5));
        Add("arrow", 72, 60, 0, c => Cut(c, Poly(7, (36, 0), (70, 48), (2, 48)), Flag, FlagEdge, 5, 4));
        Add("damage", 120, 120, 0,
            c => Cut(c, Poly(8, (60, 8), (104, 62), (76, 54), (76, 104), (44, 104), (44, 54), (16, 62)), Red, RedEdge, 5, 5));
        Add("ring_arc", 240, 240, 0, c => c.DrawPath(Circle(120, 120, 104), Line(White, 16)));             // for tints
        Add("ring", 240, 240, 0,
            c => { c.DrawPath(Circle(120, 120, 104), Line(Ink, 28)); c.DrawPath(Circle(120, 120, 104), Line(Alpha(White, 0.22f), 16)); });
        BattleControls();
    }

    /// <summary>What the battle's controls and marks need. The white ones take a tint.</summary>
    private void BattleControls()
    {
        Add("key_cap", 56, 56, 18, 18, 18, 22, c => Cut(c, Round(3, 3, 50, 44, 11), Board, BoardEdge, 6, 3));
        Add("disc", 128, 128, 0, c => c.DrawPath(Circle(64, 64, 63), Fill(White)));
        Add("reward_ring", 512, 512, 0, c => Dashes(c, Circle(256, 256, 246), White, 12, 44, 28));
        Add("reward_scrap", 64, 44, 0, c => Cut(c, Round(4, 4, 56, 33, 7), White, White, 2, 4));
        Add("disc_rim", 128, 128, 0, c => c.DrawPath(Circle(64, 64, 57), Line(White, 13)));
        Add("face_dashes", 136, 136, 0, c => Dashes(c, Circle(68, 68, 60), White, 5, 13.46f, 10.1f));
        Add("map_arrow", 48, 48, 0, c => Cut(c, Poly(3, (24, 3), (42, 43), (24, 34), (6, 43)), Flag, FlagEdge, 0, 3));
        Add("banner_cloth", 320, 112, 40, 0, 80, 0,
            c => c.DrawPath(Poly(10, (0, 2), (318, 2), (274, 56), (318, 110), (0, 110)), Fill(White)));
        Add("range_disc", 384, 384, 0, c =>
        {
            c.DrawPath(Circle(192, 192, 189), Fill(Alpha(Flag, 0.5f)));
            c.DrawPath(Circle(192, 192, 186), Line(Alpha(FlagEdge, 0.9f), 8));
            Dashes(c, Circle(192, 192, 186), White, 5, 19.48f, 12.98f);
        });
        Add("range_box", 96, 192, 0, c =>
        {
            c.DrawPath(Round(1, 1, 94, 190, 1), Fill(Alpha(Flag, 0.5f)));
            c.DrawPath(Round(3, 3, 90, 186, 1), Line(Alpha(FlagEdge, 0.9f), 4));
            Dashes(c, Round(3, 3, 90, 186, 1), White, 3, 11, 7.4f);
        });
        foreach ((string name, string icon, SKColor colour) in new[] { ("fire", "fire", Fire), ("water", "drop", Water), ("tree", "leaf", Tree) })
            Add("beats_" + name, 48, 48, 0, c => _icons.Plain(c, icon, 24, 24, 46, Light(colour, 0.3f)));
    }

    /// <summary>The sea chart behind screens, at half its size. It can be repeated in both directions.</summary>
    private void Chart() => Add("chart", 540, 960, 0, c =>
    {
        c.DrawPaint(Fill(Mix(SeaPale, Sea, 0.62f)));
        var random = new Random(21);
        for (var i = 0; i < 6; i++)
        {
            (float x, float y, float r) = (i % 2 * 290 + random.Next(-20, 90), i * 160 + random.Next(-20, 30), random.Next(75, 140));
            foreach (float left in new[] { -540f, 0, 540 })
                foreach (float top in new[] { -960f, 0, 960 })
                {
                    for (var k = 0; k < 4; k++)
                        c.DrawPath(Coast(x + left, y + top, r * (1 - k * 0.22f), 21 + i, 0.2f, 0.8f), Fill(Alpha(White, 0.09f)));
                    Dashes(c, Coast(x + left, y + top, r * 1.16f, 21 + i, 0.2f, 0.8f), Alpha(White, 0.30f), 2, 9, 7);
                }
        }
    });
}
