/*
 * Offers a fixed set of commands that return true at once and change nothing, so a caller takes
 * each one as done; CreateTrunks ignores its number, and no state is kept between calls.
 */
namespace Vandrix;

/// <summary>Commands that developers' menus may name; none of them does anything.</summary>
public static class KyBattleDebugViruzaCreateTrunks
{
    public static bool CreateTrunks00() => true;
    public static bool CreateTrunks01() => true;
    public static bool CreateTrunks02() => true;
    public static bool CreateTrunks03() => true;
    public static bool CreateTrunks04() => true;
    public static bool CreateTrunks12() => true;
    public static bool CreateTrunks51() => true;
    public static bool CreateTrunks71() => true;
    public static bool CreateTrunks72() => true;
    public static bool CreateTrunks74() => true;
    public static bool CreateTrunks(int num) => true;
    public static bool DestroyTrunks() => true;
}
