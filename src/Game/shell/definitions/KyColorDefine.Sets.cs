/*
 * Defines the sets of colours that the singleton's fields hold, with their default values. The
 * reward and chat sets each have an abstract base that holds the fields and picks one of them in
 * Get; the sealed classes under it let icon and font, or text and outline, carry different values
 * under the same choice.
 */
namespace Vandrix;

public sealed partial class KyColorDefine
{
    /// <summary>
    /// Takes channels from 0 to 255 and scales them to 0 to 1: an alpha of 199 becomes about 0.78,
    /// and leaving it out gives 1, opaque.
    /// </summary>
    private static Color Rgb(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    [TemplateRecord]
    public sealed class CardColor
    {
        public Color fire = Rgb(255, 74, 47), water = Rgb(47, 128, 245), tree = Rgb(24, 160, 4);
    }

    [TemplateRecord]
    public sealed class TeamColor
    {
        public Color friend = Rgb(231, 218, 0), enemy = Rgb(206, 54, 226), free = Rgb(255, 255, 255);
    }

    [TemplateRecord]
    public sealed class TeamUINameColor
    {
        public Color team1 = Rgb(27, 42, 122, 199), team2 = Rgb(122, 30, 30, 199), free = Rgb(255, 255, 255, 199);
    }

    [TemplateRecord]
    public sealed class TargetUIColor
    {
        public Color normal = Rgb(24, 160, 4, 160), engage = Rgb(255, 122, 0, 160);
    }

    /// <summary>One for each kind of time reward.</summary>
    [TemplateRecord]
    public abstract class TimeRewardColors
    {
        public Color normal = Rgb(103, 65, 49), silver = Rgb(192, 192, 192), gold = Rgb(230, 180, 34);
        public Color platinum = Rgb(229, 228, 226), ext1 = Rgb(73, 0, 127), ext2 = Rgb(167, 107, 223);

        /// <summary>
        /// Types 0 and 1, and numbers above 6, have no case of their own and get normal.
        /// </summary>
        internal Color Get(int type) => type switch { 2 => silver, 3 => gold, 4 => platinum, 5 => ext1, 6 => ext2, _ => normal };
    }

    public sealed class TimeRewardIconColor : TimeRewardColors;

    public sealed class TimeRewardFontColor : TimeRewardColors;

    /// <summary>One for each colour of a remark.</summary>
    [TemplateRecord]
    public abstract class ChatColors
    {
        public Color normal, pink, orange;

        /// <summary>
        /// For the mixed kind a lot of 0.49 gives (int)0.98 = 0, so pink, and 0.5 gives 1, so
        /// orange.
        /// </summary>
        internal Color Get(EChatColor color, float lot) => color switch
        {
            EChatColor.Pink => pink,
            EChatColor.Orange => orange,
            EChatColor.Mix_Pink_Orange => (int)(2 * lot) != 0 ? orange : pink,
            _ => normal,
        };
    }

    public sealed class ChatMessageColor : ChatColors
    {
        public ChatMessageColor() => (normal, pink, orange) = (Color.White, Rgb(255, 139, 255), Rgb(255, 149, 139));
    }

    public sealed class ChatMessageOutlineColor : ChatColors
    {
        public ChatMessageOutlineColor() => (normal, pink, orange) = (Color.Black, Rgb(157, 20, 157), Rgb(157, 65, 20));
    }
}
