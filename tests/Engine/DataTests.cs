using System.Text;
using System.Text.Json;

namespace Strikora.Tests.Engine;

public class DataTests
{
    enum ShelfKind
    {
        Small,
        Large,
    }

    sealed record Shelf(int Id, string Name = "none", float[]? Sizes = null)
    {
        public ShelfKind Kind { get; init; } = ShelfKind.Large;
        public List<Shelf?> Inside { get; init; } = [];
    }

    static Shelf Read(string json, bool strict = false) => Data.Read<Shelf>(Encoding.UTF8.GetBytes(json), strict)!;

    [Fact]
    public void What_the_data_leaves_out_keeps_its_default()
    {
        var shelf = Read(
            """{ "inside": [null, { "id": 2, "kind": "small", "sizes": [1, 2.5], }], /* a remark */ "id": 1, "label": {"a": [1]} }"""
        );
        Assert.Equal((1, "none", ShelfKind.Large, null), (shelf.Id, shelf.Name, shelf.Kind, shelf.Inside[0]));
        Assert.Equal(
            (2, ShelfKind.Small, 2.5f),
            (shelf.Inside[1]!.Id, shelf.Inside[1]!.Kind, shelf.Inside[1]!.Sizes![1])
        );
    }

    [Fact]
    public void A_byte_order_mark_is_ignored() => Assert.Equal(1, Read("\uFEFF{ \"id\": 1 }").Id);

    [Theory]
    [InlineData("{\n\"id\": 1,\n\"colour\": 2}", "Line 3")]
    [InlineData("{\n\"id\": \"one\"}", "Line 2")]
    [InlineData("{\"id\": 1, \"kind\": \"huge\"}", "huge")]
    [InlineData("{\"id\": 1, \"inside\": 3}", "Number")]
    public void Faulty_data_is_refused_with_a_message_that_names_the_error(string json, string expectedMessagePart) =>
        Assert.Contains(expectedMessagePart, Assert.Throws<JsonException>(() => Read(json, strict: true)).Message);
}
