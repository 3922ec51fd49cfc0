namespace Vandrix;

/// <summary>Takes the number off the program's icon, on platforms that show one. This one does not.</summary>
public static class IconBadgeCleaner
{
    public static void Clean() { }
}
