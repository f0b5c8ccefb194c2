function(lumidor_bank_art bank)
endfunction()
