namespace Rules;

/// <summary>What the outside store calls the things it sells, by the cash type of a gold package.</summary>
public static class StoreProduct
{
    public static readonly string[] Codes =
    [
        "orvane_0.99", "orvane_2.99_1", "orvane_4.99_1", "orvane_9.99_1", "orvane_19.99_1",
        "orvane_29.99_1", "orvane_49.99_1", "orvane_99.99_1", "orvane_199.99_1", "orvane_299.99_1",
    ];
}
