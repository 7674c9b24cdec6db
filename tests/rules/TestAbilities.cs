/*
 * Keeps ability values in a dictionary keyed by type and code, so a test can chain With calls, the
 * last one winning for a repeated pair.
 */
namespace Tests.Rules;

internal sealed class TestAbilities : IAbilities
{
    private readonly Dictionary<(int Type, int Code), float> _values = [];

    public TestAbilities With(int type, int code, float value)
    {
        _values[(type, code)] = value;
        return this;
    }

    public bool TryGet(int type, int code, out float value) => _values.TryGetValue((type, code), out value);
}
