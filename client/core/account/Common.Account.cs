using System.Security.Cryptography;

namespace Tavrin;

public sealed partial class Common
{
    /// <summary>Decimal digits without a leading zero. Whoever knows a device's id owns its castle, so nobody can guess one.</summary>
    public static string GenerateRandomId(int len) =>
        string.Create(len, 0, static (digits, _) =>
        {
            for (int i = 0; i < digits.Length; i++) digits[i] = (char)('0' + RandomNumberGenerator.GetInt32(i == 0 ? 1 : 0, 10));
        });
}
