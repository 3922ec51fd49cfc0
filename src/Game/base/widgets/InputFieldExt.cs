namespace Vandrix;

public static class InputFieldExt
{
    /// <param name="lenLimit">below 1: none</param>
    public static bool IsLessThan(this InputField field, int lenLimit) => lenLimit < 1 || field.Text.Length <= lenLimit;

    /// <summary>
    /// Takes out what players' texts must not hold and cuts the rest; nothing but spaces is nothing. The field shows the result.
    /// </summary>
    public static string ToValidString(this InputField field, int lenLimit)
    {
        string text = string.Concat(field.Text.Where(static c => !Main.MainUtility.IsInvalidChar(c, true)));
        if (lenLimit > 0 && text.Length > lenLimit) text = text[..lenLimit];
        return field.Text = string.IsNullOrWhiteSpace(text) ? "" : text;
    }
}
