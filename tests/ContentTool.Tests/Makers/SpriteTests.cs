using System.Text;
using Engine;

namespace Vandrix.ContentTool.Tests.Makers;

public sealed class SpriteTests
{
    private static readonly MadeFile[] s_files = [.. SpriteMaker.Jobs(GameContent.Source).Single().Make(new Mistakes())];

    [Test]
    public void Every_picture_has_a_place_of_its_own_and_a_middle_to_stretch()
    {
        var taken = new HashSet<(string Page, int X, int Y)>();
        foreach (MadeFile file in s_files.Where(file => file.Path.StartsWith("sprites/", StringComparison.Ordinal)))
        {
            string[] words = Encoding.UTF8.GetString(file.Bytes).Split(' ', ',', '\n');
            (int x, int y, int width, int height) = (int.Parse(words[1]), int.Parse(words[2]), int.Parse(words[3]), int.Parse(words[4]));
            for (int i = 0; i < width * height; i++)
                if (!taken.Add((words[0], x + i % width, y + i / width))) Assert.Fail($"{file.Path} lies on another one");
            Assert.That((int.Parse(words[5]) + int.Parse(words[7]), int.Parse(words[6]) + int.Parse(words[8])),
                Is.LessThan((width, height)).Using<(int X, int Y)>((a, b) => a.X < b.X && a.Y < b.Y ? -1 : 1), file.Path);
        }
    }

    [Test]
    public void The_game_finds_a_sprite_by_the_name_in_its_code()
    {
        using var content = new GameContent(SpriteMaker.Jobs(GameContent.Source));
        using var stage = new Engine.Testing.Stage();
        Sprite fire = Resources.Load<Sprite>("Common/ui_cmn_icon_type_fire00")!, board = Resources.Load<Sprite>("board")!;
        Assert.That((fire.Area.Size, board.Border), Is.EqualTo((new Vector2(96, 96), new Vector4(44, 60, 44, 44))));
        Assert.That(((Texture2D)fire.Texture).Pixels[((int)fire.Area.Y + 60) * fire.Texture.Width + (int)fire.Area.X + 20] >> 24,
            Is.EqualTo(255), "in the middle of the sign");
    }
}
