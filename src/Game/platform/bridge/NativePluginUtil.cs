using System.Globalization;

namespace Zt.Orv;

/// <summary>The texts that go to the native library and come back from it.</summary>
public static class NativePluginUtil
{
    public static string? GetSystemString(string? text) => text;

    /// <summary>
    /// A message is a row of fields that each end with "$". A string has its length in front, a collection its count. Nothing
    /// names a field or marks an absent one: both sides know the order.
    /// </summary>
    public static class StringBuilder
    {
        private const char End = '$';

        /// <summary>Null and other types add nothing: pass an enumeration as its number.</summary>
        public static string MakeMessage(params object?[] arguments)
        {
            string text = "";
            foreach (object? argument in arguments)
                switch (argument)
                {
                    case int value: AddIntValue(ref text, value); break;
                    case long value: AddLongValue(ref text, value); break;
                    case double value: AddDoubleValue(ref text, value); break;
                    case bool value: AddBoolValue(ref text, value); break;
                    case string value: AddStringValue(ref text, value); break;
                    case Dictionary<string, string> entries: AddDictionary(ref text, entries); break;
                    case List<string> list: AddList(ref text, list); break;
                    case List<long> list: AddList(ref text, list); break;
                    case List<int> list: AddList(ref text, list); break;
                }
            return text;
        }

        public static void AddIntValue(ref string text, int value) => text += $"{value}{End}";
        public static void AddLongValue(ref string text, long value) => text += $"{value}{End}";
        public static void AddDoubleValue(ref string text, double value) => text += $"{value}{End}";
        public static void AddBoolValue(ref string text, bool value) => text += (value ? "true" : "false") + End;

        public static void AddStringValue(ref string text, string value)
        {
            ArgumentNullException.ThrowIfNull(value);
            text += $"{value.Length}{End}{value}{End}";
        }

        public static void AddList<T>(ref string text, List<T> list)
        {
            AddIntValue(ref text, list.Count);
            foreach (T element in list) AddValue(ref text, element);
        }

        public static void AddDictionary<TKey, TValue>(ref string text, Dictionary<TKey, TValue> dictionary) where TKey : notnull
        {
            AddIntValue(ref text, dictionary.Count);
            foreach ((TKey key, TValue value) in dictionary)
            {
                AddValue(ref text, key);
                AddValue(ref text, value);
            }
        }

        /// <summary>Goes by <typeparamref name="T"/>, not by what the value is.</summary>
        public static void AddValue<T>(ref string text, T value)
        {
            object boxed = value!;
            if (typeof(T) == typeof(bool)) AddBoolValue(ref text, (bool)boxed);
            else if (typeof(T) == typeof(int)) AddIntValue(ref text, (int)boxed);
            else if (typeof(T) == typeof(double)) AddDoubleValue(ref text, (double)boxed);
            else if (typeof(T) == typeof(long)) AddLongValue(ref text, (long)boxed);
            else if (typeof(T) == typeof(string)) AddStringValue(ref text, (string)boxed);
        }

        // The readers take their field from the front of the text. A missing one is -1, false or null.

        public static int GetIntValue(ref string? text) => Number<int>(TakeField(ref text), NumberStyles.Integer);
        public static long GetLongValue(ref string? text) => Number<long>(TakeField(ref text), NumberStyles.Integer);
        public static double GetDoubleValue(ref string? text) => Number<double>(TakeField(ref text), NumberStyles.Float);
        public static bool GetBoolValue(ref string? text) => TakeField(ref text) == "true";

        public static string? GetStringValue(ref string? text)
        {
            if (TakeField(ref text) is not { } field) return null;
            int length = Number<int>(field, NumberStyles.Integer);
            string value = text![..length];
            text = text[(length + 1)..];
            return value;
        }

        private static string? TakeField(ref string? text)
        {
            int end = text?.IndexOf(End) ?? -1;
            if (end < 0) return null;
            string field = text![..end];
            text = text[(end + 1)..];
            return field;
        }

        /// <summary>The error does not quote the field: in a message that has slipped, it can be a ticket.</summary>
        private static T Number<T>(string? field, NumberStyles style) where T : INumber<T> =>
            field is null
                ? -T.One
                : T.TryParse(field, style, null, out T? value)
                    ? value
                    : throw new FormatException($"A field of a native message is no {typeof(T).Name}.");
    }
}
