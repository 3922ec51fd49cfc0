namespace Vandrix;

public static class Int_Extensions
{
    /// <summary>How many decimal digits the number has, its sign left out.</summary>
    public static int GetDigit(this int num)
    {
        int digits = 1;
        while ((num /= 10) != 0) digits++;
        return digits;
    }

    /// <summary>'?' for anything but 0 to 9.</summary>
    public static char ToChar(this int num) => num is >= 0 and <= 9 ? (char)('0' + num) : '?';
}
